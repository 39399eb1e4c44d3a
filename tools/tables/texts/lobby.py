"""The lobby."""
TEXTS = {
    'Text_Play': ('PLAY', '开始', '시작'),
    'Text_Coupon': ('Coupon', '兑换码', '쿠폰'),
    'Text_News': ('News', '公告', '공지'),
    'Text_GoBack': ('Back', '返回', '뒤로'),
    'Text_Level': ('Level', '等级', '레벨'),
    'FText_Lv': ('Lv {0}', '{0}级', 'Lv {0}'),
    'FText_Percentage': ('{0}%', '{0}%', '{0}%'),
}
