"""Messages during a race."""
TEXTS = {
    'Text_Lap': (' LAP', ' LAP', '랩'),
    'Text_Reverse': ('WRONG WAY', '方向错误', '역주행'),
    'Text_DNF': ('Retired', '未完赛', '리타이어'),
    'Text_RedTeam': ('Red team', '红队', '레드 팀'),
    'Text_BlueTeam': ('Blue team', '蓝队', '블루 팀'),
    'Text_Next': ('Next', '下一步', '다음'),
    'Text_Lobby': ('Lobby', '大厅', '로비'),
    'disconnect_message': ('The race is over.', '比赛已结束。', '레이스가 끝났습니다.'),
    'disconnect_timeattackmessage': ('The run is over.', '计时结束。', '주행이 끝났습니다.'),
    'Msg_LeaveGameRoomPenalty': (
        'You left the race early,\\nso there is no reward.',
        '你中途退出了比赛，\\n无法获得奖励。',
        '레이스 도중에 나갔습니다.\\n보상을 받을 수 없습니다.'),
}
