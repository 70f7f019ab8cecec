import { useState } from 'react'
import { Tree } from '../ui/tree/Tree'
import { Section } from './Section'

interface Topic {
  id: number
  name: string
  children: Topic[]
}

const topic = (id: number, name: string, children: Topic[] = []): Topic => ({ id, name, children })
const topics = [
  topic(1, '劳动用工', [topic(11, '入职'), topic(12, '离职', [topic(121, '经济补偿'), topic(122, '竞业限制')])]),
  topic(2, '婚姻家事', [topic(21, '财产')]),
  topic(3, '公司治理'),
]

export function TreeWidgets() {
  const [chosen, choose] = useState(12)
  return (
    <Section title="分类树">
      <Tree label="分类树" items={topics} textOf={({ name }) => name} chosen={chosen} onChoose={({ id }) => choose(id)} />
    </Section>
  )
}
