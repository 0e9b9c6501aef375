using Engine;
using static FIELD_STATE;

/// <summary>The time that is left and how both teams stand. It asks the server when a phase is due.</summary>
[PlainTemplate(false)]
public sealed class UI_GenocideGungeonGauge : UIBase
{
    private const float TICK = 3;
    private const int MAX_ANNOUNCE = 64;

    private readonly bool[] m_Annouces = new bool[MAX_ANNOUNCE];
    private bool m_init;
    private bool m_IsGenocideDungeonTeamSet;
    private float tick;
    private int prevTotalSecond = int.MinValue;
    private int prevTotalScore = int.MinValue;

    public Label m_TimerText;
    /// <summary>The player's own team first, in this and the others.</summary>
    public Image[] m_RealmImage = [];
    public Label[] m_RealmText = [];
    public Label[] m_ScoreRatio = [];
    public Label[] m_Score = [];

    private static IndunManager Dungeons => IndunManager.instance;

    /// <summary>Below 0 when the phase is overdue.</summary>
    private static TimeSpan Remaining => Dungeons.GenocideDungeonRemainTime - NetworkManager.ServerNow;

    /// <param name="withScore">New figures of the teams have come.</param>
    public void UpdateView(bool withScore)
    {
        m_init = true;
        if (!withScore)
            return;
        SetGenocideDungeonTeam();
        SetGenocideDungeonScore();
    }

    protected override void WhenCreated()
    {
        foreach (var (ratio, score) in m_ScoreRatio.Zip(m_Score))
            (ratio.Text, score.Text) = ("0%", "0");
        PacketFlow_Indun.Send_CS_GenocideDungeonFieldState();
    }

    protected override void WhenEnabled() => m_IsGenocideDungeonTeamSet = false;

    protected override void EachFrame()
    {
        if (m_init)
        {
            var left = Remaining > TimeSpan.Zero ? Remaining : TimeSpan.Zero;
            m_TimerText.Text = $"{left.Minutes:00}:{left.Seconds:00}";
            Announce((int)left.TotalSeconds);
        }

        tick -= Clock.Delta;
        if (tick <= 0)
        {
            Poll();
            tick = TICK;
        }

        if (Dungeons.GenocideDungeonFieldState == GENOCIDE_DUNGEON_REWARD)
            Close();
    }

    private static void Poll()
    {
        var overdue = -Remaining.TotalSeconds;
        if (overdue > TICK && Dungeons.GenocideDungeonFieldState is GENOCIDE_DUNGEON_PLAY or GENOCIDE_DUNGEON_REWARD && !Dungeons.GenocideDungeonFinished)
            PacketFlow_Indun.Send_CS_GenocideDungeonResultConfirm();
        else if (overdue > -TICK)
            PacketFlow_Indun.Send_CS_GenocideDungeonFieldState();
    }

    private void Announce(int seconds)
    {
        if (Dungeons.GenocideDungeonFieldState != GENOCIDE_DUNGEON_PLAY)
            return;
        if (seconds != prevTotalSecond)
        {
            prevTotalSecond = seconds;
            MapAnnounceTable.instance.OnGenocideDungeonTimeChanged(seconds);
        }

        var strength = DungeonAccess.Character is { } character ? character.TotalAttackBuff + character.TotalDefenseBuff : 0;
        if (strength == prevTotalScore)
            return;
        prevTotalScore = strength;
        var order = GenocideDungeonRecommendDataTable.instance.GetRecommendOrder(Dungeons.RefMapIndex, strength);
        if (order is <= 0 or >= MAX_ANNOUNCE || m_Annouces[order])
            return;
        m_Annouces[order] = true;
        MapAnnounceTable.instance.OnGenocideDungeonAttackPointChanged(order);
    }

    private void SetGenocideDungeonTeam()
    {
        if (m_IsGenocideDungeonTeamSet && !Dungeons.IsGenocideDungeonTeamRealmSet())
            return;
        Show(0, Dungeons.GetGenocidePlayerRealm());
        Show(1, Dungeons.GetGenocideEnemyRealm());
        m_IsGenocideDungeonTeamSet = true;

        void Show(int team, E_REALM realm)
        {
            m_RealmImage[team].Sprite = TowerLooks.EmblemOf(realm);
            m_RealmText[team].Text = realm switch
            {
                E_REALM.HOLLIN => TextEnum.Ranking_Hollin.Text(),
                E_REALM.TARSK => TextEnum.Ranking_Tarsk.Text(),
                _ => "",
            };
        }
    }

    private void SetGenocideDungeonScore()
    {
        (m_ScoreRatio[0].Text, m_Score[0].Text) = ($"{Dungeons.GetGenocidePlayerTotalPoint()}%", $"{Dungeons.GetGenocidePlayerTotalScore():n0}");
        (m_ScoreRatio[1].Text, m_Score[1].Text) = ($"{Dungeons.GetGenocideEnemyTotalPoint()}%", $"{Dungeons.GetGenocideEnemyTotalScore():n0}");
    }
}

/// <summary>An announcement of the dungeon.</summary>
[PlainTemplate(false)]
public sealed class UI_GenocideDungeonGuidePopup : UIPopup
{
    private const float ShownSeconds = 5;

    public Label m_Text;

    public void Init(string message)
    {
        m_Text.Text = message;
        CancelTimers();
        After(ShownSeconds, Close);
    }
}

/// <summary>Asks whether the player comes along, and with which buff. It declines by itself when the time is up.</summary>
[PlainTemplate(false)]
public sealed class UI_GenocideDungeonEnterRecv : UIPopup
{
    private const float UpdatePeriod = 0.1f;

    private double m_CountDownEnd;

    public Label m_txtMessage;
    public Label m_CountDownText;
    public GenocideBuffChoice m_Buffs;

    public Action? OnOK { get; set; }
    public Action? OnCancel { get; set; }

    public void Init(string message, int mapIndex)
    {
        m_txtMessage.Text = message;
        if (GenocideDungeonRuleDataTable.instance.GetItemFromPool(mapIndex) is { } rule)
            m_Buffs.Init(rule);
    }

    public void SetAutoCountDown(float seconds)
    {
        m_CountDownEnd = Clock.RealTime + seconds;
        CancelTimers();
        Every(0, UpdatePeriod, CountDown);
    }

    public void OnClickOK() => Answer(OnOK);

    public void OnClickCancel() => Answer(OnCancel);

    public override bool OnDownBackButton()
    {
        OnClickCancel();
        return true;
    }

    private void CountDown()
    {
        var left = m_CountDownEnd - Clock.RealTime;
        m_CountDownText.Text = $"{(int)Math.Max(left, 0) + 1}";
        if (left < 0)
            OnClickCancel();
    }

    private void Answer(Action? answer)
    {
        CancelTimers();
        answer?.Invoke();
        Close();
    }
}

/// <summary>The player's place and score, what they have earned, and both teams. It leads out.</summary>
[PlainTemplate(false)]
public sealed class UI_GenocideDungeonReward : UIPopup
{
    public Label m_TotalPlayTimeText;
    public SceneObject m_MyTop3RankImage;
    public Label m_MyRankText;
    public Image m_MyJobIconImage;
    public Label m_MyNameText;
    public Label m_ScoreText;
    public Label m_RewardText;
    public RewardPanel m_RewardPanel;
    public UI_Genocide_RewardRank m_Ranks;

    private static IndunManager Dungeons => IndunManager.instance;

    private static CharacterObjectData? Character => DungeonAccess.Character;

    public void SetResultStats(uint elapsedSec)
    {
        if (Character is not { } character || !Dungeons.GenocideDungeonGetStat(character.CharacterNumber, out var own))
            return;
        m_TotalPlayTimeText.Text = $"{elapsedSec / 60:00}:{elapsedSec % 60:00}";
        m_MyTop3RankImage.Active = own.orderNo is >= 1 and <= 3;
        m_MyRankText.Text = own.orderNo == 0 ? "-" : $"{own.orderNo}";
        m_MyJobIconImage.Sprite = UtilCode.GetIconByCharacterClassEmblem(character.CharacterTableIndex);
        m_MyNameText.Text = $"Lv{character.Level} {character.CharacterNick}";
        m_ScoreText.Text = $"{own.finalPoints:n0}";
        m_Ranks.UpdateView();
    }

    public void SetRewards(RewardToInvenResult rewards)
    {
        if (Character is not { } character || !Dungeons.GenocideDungeonGetStat(character.CharacterNumber, out var own))
            return;
        RewardResultData result = new(rewards, character.CharacterTableIndex);
        m_RewardText.Text = own.isSupportPlay ? TextEnum.UI_GENO_SUPPORT_REWARD.Text() : TextEnum.UI_GENO_REWARD_DESC.Text(own.rewardOrder);
        m_RewardPanel.SetDataSource(result);
        m_RewardPanel.UpdateView();
        m_RewardPanel.onClickSlot = static item => UI_RewardPopup.Show(item, true, null);
        GameApp.instance.UniqueNotificationManager.TryEnqueue(result);
    }

    public void OnClickConfirm()
    {
        Close();
        SceneManager.instance.GoToPrevField();
        QuestManager.instance.ClearUserTargetQuest();
        QuestManager.instance.LastUserTargetQuestGroupIndex = 0;
        QuestManager.instance.CancelAutoRepeat();
    }

    public override bool OnDownBackButton()
    {
        OnClickConfirm();
        return true;
    }
}

/// <summary>The players of both teams, the own one in the first realm's colours.</summary>
public sealed class UI_Genocide_RewardRank : BComponent
{
    public UI_ScrollViewTemplate m_TopScrollView;
    public UI_ScrollViewTemplate m_BottomScrollView;

    public void UpdateView()
    {
        m_TopScrollView.SetData(IndunManager.instance.GetGenocideTeamPlayerState());
        m_BottomScrollView.SetData(IndunManager.instance.GetGenocideTeamEnemyState());
    }
}

public sealed class UI_Genocide_RewardRank_Item : ScrollViewSlot
{
    public Image m_JobImage;
    public Label m_Name;
    public Label m_Points;
    public Label m_KillPoints;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not GenocideDungeonPlayerStat player)
            return;
        m_JobImage.Sprite = UtilCode.GetIconByCharacterClassEmblem(player.charIndex);
        (m_Name.Text, m_Points.Text, m_KillPoints.Text) = (player.charNick, $"{player.normalPoints + player.bossPoints:n0}", $"+{player.killBonusPoints:n0}");
    }
}
