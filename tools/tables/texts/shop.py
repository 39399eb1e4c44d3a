"""Shop, chests and coupons."""
TEXTS = {
    'Text_Shop': ('Shop', '商店', '상점'),
    'Text_Buy': ('Buy', '购买', '구매'),
    'Text_Charge': ('Get more', '获取更多', '충전'),
    'Text_Gold': ('Gold', '金币', '골드'),
    'FText_Gold': ('{0} gold', '{0}金币', '{0} 골드'),
    'FText_Star': ('{0} diamonds', '{0}钻石', '{0} 다이아'),
    'FText_CurrentGold_1': ('You have {0} gold', '拥有{0}金币', '보유 골드 {0}'),
    'FText_CurrentDiamond_1': ('You have {0} diamonds', '拥有{0}钻石', '보유 다이아 {0}'),
    'Text_PurchaseComplete': ('Thank you!', '谢谢惠顾！', '감사합니다!'),
    'Msg_PurchaseComplete': ('It is in your garage.', '已放入你的车库。', '차고에 넣어 두었습니다.'),
    'Msg_ShopSoldOut': ('Sold out', '已售罄', '품절'),
    'Text_Chest': ('Chest', '宝箱', '상자'),
    'Text_Open': ('Open', '开启', '열기'),
    'Msg_OpenChestCost': (
        'Open the chest now for {1} {0}?', '要花费{1}{0}立即开启宝箱吗？', '{0} {1}개로 지금 상자를 열까요?'),
    'Msg_ChestSlotFull': ('No room for another chest', '宝箱栏已满', '상자를 놓을 자리가 없습니다'),
}
