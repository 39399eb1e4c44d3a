"""The race screen."""
TEXTS = {
    'Text_HudLap': ('LAP', '圈数', '랩'),
    'Text_HudBest': ('BEST', '最佳', '최고'),
    'Text_HudBestLap': ('LAP', '单圈', '랩'),
    'Text_HudSpeedUnit': ('km/h', 'km/h', 'km/h'),
    'Text_HudRaceOver': ('RACE OVER', '比赛结束', '레이스 종료'),
    'Text_HudFinalLap': ('FINAL LAP', '最后一圈', '마지막 랩'),
    'Text_HudGo': ('GO!', '出发！', '출발!'),
    'Text_HudSearching': ('Looking for rivals...', '正在寻找对手…', '상대를 찾는 중…'),
    'FText_HudRoom': ('{0} of {1} drivers are here', '已有 {0}/{1} 名车手', '드라이버 {0}/{1}명 입장'),
    'Text_HudLeave': ('Backspace: leave', '退格键：离开', 'Backspace: 나가기'),
    'Text_HudAgain': ('Enter: race again     Escape: leave', 'Enter：再来一局     Esc：退出', 'Enter: 다시 달리기     Esc: 나가기'),
}
