/*
 * Shows a `Tree` over nested topics. The tree reports the tapped topic, and its id is kept here as
 * the chosen one.
 */
import { useState } from 'react'
import { Tree } from '../ui/tree/Tree'
import { Section } from './Section'

interface Topic {
  id: number
  name: string
  children: Topic[]
}

/**
 * Without children a topic gets an empty array, so `children` is never undefined.
 */
const createTopic = (id: number, name: string, children: Topic[] = []): Topic => ({ id, name, children })
const topics = [
  createTopic(1, '劳动用工', [
    createTopic(11, '入职'),
    createTopic(12, '离职', [createTopic(121, '经济补偿'), createTopic(122, '竞业限制')]),
  ]),
  createTopic(2, '婚姻家事', [createTopic(21, '财产')]),
  createTopic(3, '公司治理'),
]

export function TreeWidgets() {
  // Topic 12 lies below topic 1 and has children itself, so the first drawing shows a choice
  // inside a branch.
  const [chosenId, setChosenId] = useState(12)
  return (
    <Section title="分类树">
      <Tree label="分类树" items={topics} textOf={({ name }) => name} chosen={chosenId} onChoose={({ id }) => setChosenId(id)} />
    </Section>
  )
}
