"""Durations."""
TEXTS = {
    'FText_Seconds': ('{0} s', '{0}秒', '{0}초'),
    'FText_Minutes': ('{0} min', '{0}分钟', '{0}분'),
    'FText_Hours': ('{0} h', '{0}小时', '{0}시간'),
    'FText_Days': ('{0} d', '{0}天', '{0}일'),
    'FText_Weeks': ('{0:0} wk', '{0:0}周', '{0:0}주'),
    'FText_Months': ('over a month', '一个月以上', '한 달 이상'),
    'Text_MonthsAgo': ('over a month ago', '一个多月前', '한 달 이상 전'),
    'Text_Yesterday': ('yesterday', '昨天', '어제'),
    'FText_Min_Sec': ('{0} min {1} s', '{0}分{1}秒', '{0}분 {1}초'),
    'FText_Hour_Min': ('{0} h {1} min', '{0}小时{1}分', '{0}시간 {1}분'),
    'FText_Days_Hour': ('{0} d {1} h', '{0}天{1}小时', '{0}일 {1}시간'),
    'Text_RemainingTime': ('Time left', '剩余时间', '남은 시간'),
    'Text_CanEnter': ('Open', '开放时间', '입장 가능'),
    'Text_Hours': (':00', ':00', '시'),
    'Text_DayAfter': ('next day ', '次日', '다음 날 '),
}
