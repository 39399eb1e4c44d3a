"""Messages for the server's error codes."""
TEXTS = {f'Msg_Error_{code}': text for codes, text in {
    'None Common_M_9 Common_0 Common_1': ('Something went wrong.', '出错了。', '문제가 발생했습니다.'),
    'Common_2': ('This is not in your garage.', '你的车库里没有该物品。', '차고에 없는 아이템입니다.'),
    'Common_3': ("This doesn't fit here.", '该物品不能用在这里。', '여기에는 사용할 수 없습니다.'),
    'Auth_1': ('Please sign in again.', '请重新登录。', '다시 로그인해 주세요.'),
    'Shop_2': ('You own this already.', '你已拥有该物品。', '이미 가지고 있습니다.'),
    'Shop_1 Shop_3 Shop_5 Shop_6': (
        "This isn't for sale right now.", '暂时无法购买。', '지금은 구매할 수 없습니다.'),
    'Shop_4 Goods_1 Goods_2': ("You don't have enough gold.", '金币不足。', '골드가 부족합니다.'),
    'Coupon_1': (
        'There is no such code. Please check your typing.',
        '该兑换码不存在。请检查后重新输入。',
        '존재하지 않는 쿠폰 코드입니다. 다시 확인해 주세요.'),
    'Coupon_2': ('You have used this coupon already.', '你已使用过该兑换码。', '이미 사용한 쿠폰입니다.'),
    'Coupon_3 Coupon_4 Coupon_5 Coupon_6 Coupon_7': (
        "This coupon can't be used.", '该兑换码无法使用。', '사용할 수 없는 쿠폰입니다.'),
    'Reward_1 Reward_2 Reward_3 Reward_4 Reward_5': (
        "You can't collect this reward.", '无法领取该奖励。', '받을 수 없는 보상입니다.'),
    'Chest_3': ("You don't have enough gold to open it now.", '金币不足，无法立即开启。', '골드가 부족해 지금 열 수 없습니다.'),
    'Chest_1 Chest_2 Chest_4 Chest_5 Chest_6 Chest_7 Chest_8': (
        "You can't open this chest\\nright now.", '现在无法开启该宝箱。', '지금은 이 상자를 열 수 없습니다.'),
}.items() for code in codes.split()}
