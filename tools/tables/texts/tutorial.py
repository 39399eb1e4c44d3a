"""The tutorial: its dialogs, and the captions beside the pointing hand."""
TEXTS = {
    'Tutorial_Welcome': (
        "Hi, I'm Bamboo!\\nWelcome to the seaside funfair.",
        '你好，我是小竹子！\\n欢迎来到海滨游乐场。',
        '안녕, 나는 밤부야!\\n바닷가 놀이공원에 온 걸 환영해.'),
    'Tutorial_FirstLap': (
        "Let's take a practice lap. I'll show you everything on the way.",
        '先来跑一圈练习吧，我会一路教你。',
        '연습 삼아 한 바퀴 돌아 보자.\\n가면서 다 알려 줄게.'),
    'Tutorial_Start': (
        'Your kart speeds up by itself. Press START right at GO for a flying start!',
        '赛车会自动前进。出现“出发！”的瞬间按下这个按钮，就能起步加速！',
        '카트는 저절로 달려. “출발!”에 맞춰 이 버튼을 누르면 출발 부스터!'),
    'Tutorial_Bends': (
        'Bends ahead! Hold an arrow to steer.',
        '弯道来了。按住方向键就能转向。',
        '곧 커브야! 화살표를 누르고 있으면 방향이 바뀌어.'),
    'Tutorial_Drift': (
        'A long bend! Steer into it and press DRIFT to slide through.',
        '长弯道！\\n一边转向一边按下漂移键，滑过弯道。',
        '긴 커브야!\\n방향을 틀면서 드리프트를 눌러 미끄러져 봐.'),
    'Tutorial_Moment': (
        'After a good drift this button lights up. Press it quickly for a drift boost!',
        '漂移成功后这个按钮会亮起。\\n马上按下，就能来一次漂移小喷！',
        '드리프트에 성공하면 이 버튼이 빛나.\\n바로 누르면 순간 부스터!'),
    'Tutorial_Gauge': (
        "Drift to fill this gauge and get a booster. This one's on me!",
        '漂移积攒能量，集满就能用一次氮气。\\n这次算我送你的！',
        '드리프트하면 게이지가 차고,\\n가득 차면 부스터 하나! 이번엔 내가 채워 줄게.'),
    'Tutorial_SpeedPad': (
        'See the arrows on the road ahead? Drive over them for free speed.',
        '看到前方路面上的箭头了吗？\\n压过去就能加速。',
        '앞에 있는 화살표 보이지?\\n밟고 지나가면 빨라져.'),
    'Tutorial_Reset': (
        'Stuck, or facing the wrong way? This button puts you back on the road.',
        '卡住了或者开反了？\\n按这个按钮就能回到赛道上。',
        '끼었거나 거꾸로 달리고 있다면?\\n이 버튼을 누르면 트랙으로 돌아올 수 있어.'),
    'Tutorial_ToTheGoal': (
        "That's all you need. Now race to the finish!",
        '都学会了！现在冲向终点吧！',
        '이제 다 배웠어. 결승선까지 달려!'),
    'Tutorial_SpeedDone': (
        'Great driving!',
        '开得真棒！',
        '멋진 주행이었어!'),
    'Tutorial_Items': (
        'Next up: items! They turn a race upside down.',
        '接下来是道具！它们能让比赛瞬间逆转。',
        '다음은 아이템! 순위를 단번에 뒤집을 수 있어.'),
    'Tutorial_ItemBox': (
        'Drive through one of these boxes\\nto get an item.',
        '撞开这样的箱子就能获得道具。',
        '아이템 상자야!\\n지나가면 아이템을 얻을 수 있어.'),
    'Tutorial_Booster': (
        'Nitro!\\nYou can hold two items at a time.',
        '是氮气瓶！\\n你最多可以同时持有两个道具。',
        '니트로다! 아이템은 두 개까지 가질 수 있어.'),
    'Tutorial_Guard': (
        "Uh-oh, lightning!\\nHere's a shield: raise it now.",
        '糟了，闪电来了！\\n给你一个护盾，快开启它。',
        '이런, 번개가 떨어지려고 해!\\n실드를 줄 테니 지금 써 봐.'),
    'Tutorial_Blocked': (
        'Not a scratch!\\nA shield stops the next attack.',
        '毫发无伤！护盾能挡下一次攻击。',
        '멀쩡하지?\\n실드가 있으면 공격을 한 번 막을 수 있어.'),
    'Tutorial_Skill': (
        'Every driver has a special skill. After each use it takes a while to recharge.',
        '每位车手都有自己的技能，\\n用过之后稍等一会儿就能再用。',
        '드라이버마다 고유 스킬이 있어.\\n한 번 쓰면 다시 충전될 때까지 조금 걸려.'),
    'Tutorial_FreeDriving': (
        'The rest of the lap is yours. Try whatever the boxes give you!',
        '剩下的路就交给你了，\\n尽管试试箱子里的道具吧！',
        '남은 길은 자유롭게!\\n아이템 상자에서 나오는 걸 써 봐.'),
    'Tutorial_ItemsDone': (
        "You're ready for a real race!",
        '你可以参加正式比赛了！',
        '이제 진짜 레이스에 나가도 되겠어!'),
    'Tutorial_Tour': (
        'Let me show you round the funfair.',
        '我带你逛逛游乐场吧。',
        '놀이공원을 구경시켜 줄게.'),
    'Tutorial_Gold': (
        'You win gold in league races. Spend it on karts and drivers.',
        '参加联赛能赢金币，\\n金币可以用来买赛车和车手。',
        '리그 경기에서 번 골드로\\n카트와 드라이버를 살 수 있어.'),
    'Tutorial_Garage': (
        'All your karts and drivers wait here. Pick the ones you want to race with.',
        '你的赛车和车手都在这里。\\n选出你想用来比赛的吧。',
        '네 카트와 드라이버는 모두 여기 있어.\\n마음에 드는 걸 골라 봐.'),
    'Tutorial_Stats': (
        'The bars show what a kart is good at. Chips make it even better.',
        '这些数值条显示赛车的特长。\\n装上芯片还能更强。',
        '이 그래프를 보면 카트의 강점을 알 수 있어.\\n칩을 끼우면 더 강해져.'),
    'Tutorial_Chests': (
        'You also win chests in league races.\\nWait for them to open, or use gold.',
        '参加联赛还能赢宝箱。\\n等一会儿免费开，花金币马上就能开。',
        '리그 경기에서는 상자도 받을 수 있어.\\n기다리면 무료로, 골드를 쓰면 바로 열려.'),
    'Tutorial_Shop': (
        'New karts and drivers! You already have enough gold for one.',
        '这里有新的赛车和车手！\\n你现在的金币就够买一个了。',
        '새 카트와 드라이버야!\\n지금 골드로도 하나 살 수 있어.'),
    'Tutorial_Modes': (
        'League races are either speed races, or item races for teams of three.',
        '联赛有两种：\\n竞速赛只比车技，道具赛是三对三。',
        '리그 경기는 두 가지야. 스피드전은 주행 실력으로, 아이템전은 3 대 3 팀전으로 겨뤄.'),
    'Tutorial_TimeAttack': (
        "Time attack: you against the clock.\\nHave fun, and see you on the podium!",
        '计时赛是和时间赛跑。\\n玩得开心，领奖台上见！',
        '타임 어택은 시간과의 싸움이야.\\n재밌게 달리고, 시상대에서 만나!'),

    'Tutorial_TapHere': ('Tap here', '点这里', '여기를 눌러'),
    'Help_Start': ('Flying start!', '起步加速！', '출발 부스터!'),
    'Help_StartKey': ('Key: Space   Pad: A', '键盘：空格　手柄：A', '키: 스페이스   패드: A'),
    'Help_Left': ('Hold to steer left', '按住向左转', '누르면 왼쪽으로'),
    'Help_LeftKey': ('Key: Left arrow   Pad: left', '键盘：左方向键　手柄：左', '키: 왼쪽 화살표   패드: 왼쪽'),
    'Help_Right': ('Hold to steer right', '按住向右转', '누르면 오른쪽으로'),
    'Help_RightKey': ('Key: Right arrow   Pad: right', '键盘：右方向键　手柄：右', '키: 오른쪽 화살표   패드: 오른쪽'),
    'Help_Drift': ('Hold left, then drift', '按住左转，再按漂移', '왼쪽을 누른 채 드리프트'),
    'Help_DriftKey': ('Key: Shift   Pad: trigger', '键盘：Shift　手柄：扳机', '키: Shift   패드: 트리거'),
    'Help_Moment': ('Drift boost!', '漂移小喷！', '순간 부스터!'),
    'Help_MomentKey': ('Key: V   Pad: B', '键盘：V　手柄：B', '키: V   패드: B'),
    'Help_Nitro': ('Fire the booster!', '使用氮气！', '부스터 발사!'),
    'Help_NitroKey': ('Key: Space   Pad: A', '键盘：空格　手柄：A', '키: 스페이스   패드: A'),
    'Help_Reset': ('Back on the road', '回到赛道', '트랙으로 복귀'),
    'Help_ResetKey': ('Key: R   Pad: Y', '键盘：R　手柄：Y', '키: R   패드: Y'),
    'Help_Item': ('Use the item!', '使用道具！', '아이템 사용!'),
    'Help_ItemKey': ('Key: Z   Pad: left shoulder', '键盘：Z　手柄：左肩键', '키: Z   패드: 왼쪽 범퍼'),
    'Help_Skill': ('Use your skill!', '使用技能！', '스킬 사용!'),
    'Help_SkillKey': ('Key: A   Pad: X', '键盘：A　手柄：X', '키: A   패드: X'),
    'Help_Garage': ('Your garage', '你的车库', '내 차고'),
    'Help_Kart': ('Choose your kart', '选择你的赛车', '카트를 골라 봐'),
    'Help_Back': ('Back to the lobby', '返回大厅', '로비로 돌아가기'),
    'Help_Chests': ('Your chests', '你的宝箱', '내 상자'),
    'Help_Shop': ('The shop', '商店', '상점'),
    'Help_Play': ('Time to race!', '开始比赛吧！', '레이스하러 가자!'),
    'Help_News': ('Close the news', '关闭公告', '공지 닫기'),
}
