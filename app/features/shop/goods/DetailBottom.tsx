import { observer } from 'mobx-react-lite'
import ServiceIcon from '~icons/ph/chat-circle-dots'
import StarIcon from '~icons/ph/star'
import StarChosenIcon from '~icons/ph/star-fill'
import { showErrorToast } from '../../../core/pages/toast'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { SideButton } from '../../../ui/buttons/SideButton'
import type { ProductDetailsController } from './ProductDetailsController'
import { showBottomMenu } from './showBottomMenu'

/** The buttons at the bottom of a product's page. */
export const DetailBottom = observer(function DetailBottom({ controller }: { controller: ProductDetailsController }) {
  const { goods, isFavourite, addLike, service } = controller
  const openMenu = (isAddCart: boolean) => (goods?.stock === 0 ? showErrorToast('商品已售罄') : showBottomMenu(controller, { isAddCart }))
  return (
    <>
      <SideButton text="客服" icon={<ServiceIcon />} onTap={service.chat} />
      <SideButton
        text={isFavourite ? '已收藏' : '收藏'}
        icon={isFavourite ? <StarChosenIcon /> : <StarIcon />}
        isChosen={isFavourite === true}
        onTap={addLike}
      />
      <CustomButton text="加入购物车" kind="outline" onTap={() => void openMenu(true)} />
      <CustomButton text="马上购买" onTap={() => void openMenu(false)} />
    </>
  )
})
