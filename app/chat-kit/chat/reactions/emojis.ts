/** What can be answered with one tap, in the order in which it is offered. */
export const messageReactionEmojiData = [
  ...['❤', '👌', '👍', '💪', '👏', '🤝', '🙏', '✊', '👎', '😎', '😁', '😊', '🥰', '😍', '😂', '😳'],
  ...['😅', '😓', '😭', '😖', '😚', '😝', '😞', '😠', '😡', '😢', '😤', '😨', '😪', '🙅', '🙆'],
].map((emoji) => emoji.codePointAt(0)!)
