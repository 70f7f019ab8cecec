import PicturesIcon from '~icons/ph/images-fill'
import type { ConsultImgElem } from '../../../../records/messageCards'
import { PicturesCard } from './PicturesCard'

/** Pictures that a client has sent in a consultation. */
export const ConsultPicturesCard = ({ title, imgUrls }: ConsultImgElem) => (
  <PicturesCard icon={<PicturesIcon />} title={title ?? '咨询图片'} urls={imgUrls} />
)
