"""The race screen."""
TEXTS = {
    'Text_HudLap': ('LAP', '圈数', '랩'),
    'Text_HudBest': ('BEST', '最佳', '최고'),
    'Text_HudBestLap': ('BEST LAP', '最佳单圈', '최고 랩'),
    'Text_HudSpeedUnit': ('km/h', 'km/h', 'km/h'),
    'Text_HudRaceOver': ('RACE OVER', '比赛结束', '레이스 종료'),
    'Text_HudFinalLap': ('FINAL LAP', '最后一圈', '마지막 랩'),
    'Text_HudGo': ('GO!', '出发！', '출발!'),
}
