/*
 * Holds three guild windows: the settings popup, the popup for replacing the master, and the
 * banner for an excellent member. The settings are copied from GuildInfo into the controls when
 * the popup starts, and OnClick reads the controls back and sends them all in one request, with
 * the categories in a separate one. The banner shows one message at a time; a static queue keeps
 * those that wait, and the end of one banner brings up the next.
 */
using Engine;

/// <summary>The guild's settings: who may join it and how, and what it does by itself.</summary>
public sealed class UI_GuildOption_Popup : UIPopup, IGuildWindow
{
    /// <summary>
    /// FloorsPerStep rounds the cleared floor down and is also handed to the floor input;
    /// MessageSeconds is how long each system message plays.
    /// </summary>
    private const int FloorsPerStep = 5, MessageSeconds = 5;

    private E_GUILD_CATEGORY[] m_GuildCategories = [];
    /// <summary>
    /// The war and floor settings as they were at the start; OnClick compares with them to tell the
    /// player just what changed.
    /// </summary>
    private bool m_preAutoGuildWar;
    private int m_preAutoPickFloor;

    public Label m_GuildCategoryText;
    public Button m_GuildCategoryChangeButton;
    public GuildAmountInput m_limitLv, m_limitQuest, m_autoPickFloor;
    public Toggle m_goggleJoinManual, m_goggleJoinAuto;
    public Toggle m_goggleJoinReqTypeAllow, m_goggleJoinReqTypeReject;
    public Toggle m_autoGuildWarRequestAllow, m_autoGuildWarRequesteReject;

    private static GuildInformation Guild => UserDataStorage.GuildInfo.Value;

    public void OnClick()
    {
        // The same test hides the category button in WhenStarted, so members who are not master
        // send the other settings without the categories.
        if (Guild.ChecktGuildAuthMaster())
            Guild.RequestGuildCategoryChange(m_GuildCategories);
        var (isAutoGuildWar, floor) = (m_autoGuildWarRequestAllow.IsOn, (int)m_autoPickFloor.Value);
        Guild.RequestGuildChangeSetting((int)m_limitLv.Value, (int)m_limitQuest.Value, m_goggleJoinAuto.IsOn, m_goggleJoinReqTypeAllow.IsOn, isAutoGuildWar, floor);
        Close();
        // Told when it goes from off to on; turning it off or leaving it on says nothing. If the
        // floor changed too, both messages wait their turn in the queue.
        if (isAutoGuildWar && !m_preAutoGuildWar)
            Tell(TextEnum.GuildHall_AutoWarOn);
        if (floor != m_preAutoPickFloor)
            Tell(TextEnum.GuildHall_AutoFloorChanged);
    }

    public void OnClickChangeGuildCategory() => UIManager.instance.GetOrNew<UI_GuildTrend_Popup>().SetAsChangePopup(m_GuildCategories, OnGuildCategoryChanged);

    public void OnGuildCategoryChanged(IEnumerable<E_GUILD_CATEGORY> guildCategories)
    {
        // Copies the sequence, so a later change to the caller's collection does not reach the
        // settings.
        m_GuildCategories = [.. guildCategories];
        m_GuildCategoryText.Text = GuildInfoExtensions.GetGuildCategoryString(m_GuildCategories);
    }

    protected override void WhenStarted()
    {
        var guild = Guild.Guild;
        OnGuildCategoryChanged(guild.categoryArr);
        m_GuildCategoryChangeButton.ShowIf(Guild.ChecktGuildAuthMaster());
        m_limitLv.SetRange(1, CharacterLevelDataTable.instance.GetCharacterLevelData_MaxLevel()?.Level ?? 1, 1, guild.guildJoinReqLimitLv);
        m_limitQuest.SetRange(0, GuildRecruitAreaDataTable.instance.GetMaxAreaIndex(), 1, guild.guildJoinReqLimitArea);
        m_autoPickFloor.SetChoices(Floors(), guild.autoIndunTowerPickFloor, FloorsPerStep);
        Choose(m_goggleJoinAuto, m_goggleJoinManual, guild.joinType == E_GUILD_JOIN_TYPE.AUTO);
        Choose(m_goggleJoinReqTypeAllow, m_goggleJoinReqTypeReject, guild.joinReqType == E_GUILD_JOIN_REQ_TYPE.ALLOW);
        Choose(m_autoGuildWarRequestAllow, m_autoGuildWarRequesteReject, guild.isAutoGuildWar);
        (m_preAutoGuildWar, m_preAutoPickFloor) = (guild.isAutoGuildWar, guild.autoIndunTowerPickFloor);
    }

    private static void Choose(Toggle yes, Toggle no, bool isYes) => (isYes ? yes : no).IsOn = true;

    private static void Tell(TextEnum text) => UI_SystemMessage.Show(text.Text(), useQueue: true, playTime: MessageSeconds);

    /// <summary>None, and those of the guild's tower that it has cleared and may be offered.</summary>
    private static List<int> Floors()
    {
        // The config is a list such as "10,25". A part that is no number, or an empty or missing
        // config, becomes -1, which matches no floor because floors must be above 0.
        int[] blocked = [.. (CommonConfigDataTable.instance.GetItemFromPool("TowerGuildBlockFloor")?.StringValue ?? "")
            .Split(',').Select(static part => int.TryParse(part, out var floor) ? floor : -1)];
        // Integer division rounds down to a full step: 23 cleared gives 20, and 4 gives 0, which
        // leaves just the choice of none.
        var cleared = Guild.GetIndunTowerClearFloor() / FloorsPerStep * FloorsPerStep;
        var floors = IndunRuleDataTable.instance.GetEternalSanctumDatas(IndunTypes.EternalSanctum_Guild, (int)UserDataStorage.EternalSanctumInfo.Value.SelectedAttributeType)
            .Select(static rule => rule.UIOrder).Where(floor => floor > 0 && floor <= cleared && !blocked.Contains(floor));
        // The leading 0 stands for no floor; the rest follow in rising order.
        return [0, .. floors.Order()];
    }
}

/// <summary>The player takes the place of a master who has been away for long.</summary>
public sealed class UI_GuildMasterChange_Popup : UIPopup, IGuildWindow
{
    public Label m_Candidate, m_Qualification;

    private static GuildInformation Guild => UserDataStorage.GuildInfo.Value;

    public void OnChange()
    {
        // Read again at the click, so the request names the candidate that GuildInfo holds at that
        // moment.
        var candidate = Guild.GuildMasterCandidate;
        PacketFlow_Guild.Send_CS_GuildMasterChangeBySystem(candidate.userNo, candidate.charNo, candidate.charNick);
        Close();
    }

    protected override void WhenStarted()
    {
        var candidate = Guild.GuildMasterCandidate;
        m_Candidate.Text = $"Lv.{candidate.charLv} {candidate.charNick}";
        // A submaster qualifies by rank and gets a fixed text; for others the total of donation
        // points is shown.
        m_Qualification.Text = Guild.IsGuildSubMaster(candidate.charNo)
            ? TextEnum.GuildInformation_12000151.Text()
            : $"{TextEnum.GuildInformation_20139.Text()} : {StringUtil.StringThousandsSeperate(Guild.GuildMasterCandidateTotalDonationPoints)}";
    }
}

/// <summary>Tells the player for a while that he is an excellent member now.</summary>
[PlainTemplate(false)]
public sealed class UI_GuildMVPMessage_Popup : UIBase, IGuildWindow, IBanner
{
    public sealed record Messages(string Message, string Reward);

    private const float PlaySeconds = 5;

    /// <summary>
    /// Shared by all banners, so waiting messages outlive the banner that is on screen. It stores
    /// no play time; a queued message plays for PlaySeconds.
    /// </summary>
    private static readonly Queue<Messages> m_MessageQueue = [];

    public Label m_message, m_RewardMessage;

    /// <param name="playTime">It plays for five seconds whatever this says.</param>
    public static void Show(string message1, string messages2, bool useQueue, float playTime) => Show(new(message1, messages2), useQueue, PlaySeconds);

    public static void Show(Messages message, bool useQueue, float playTime)
    {
        // While the arena is being entered the message is dropped, not queued.
        if (SceneManager.instance.IsArenaScene() && ColosseumManager.instance.CurrentFieldState == FIELD_STATE.ARENA_ENTER)
            return;

        // With a banner on screen, useQueue makes the message wait; without it the message
        // replaces that banner at once.
        if (PacketFlow.TryGetScreen<UI_GuildMVPMessage_Popup>(out var banner))
        {
            if (useQueue)
            {
                m_MessageQueue.Enqueue(message);
                return;
            }
            banner.Close();
        }
        UIManager.instance.New<UI_GuildMVPMessage_Popup>().ShowInternal(message, playTime);
    }

    public static void ClearQueue() => m_MessageQueue.Clear();

    private void ShowInternal(Messages message, float playTime)
    {
        // An empty string leaves the label with the text it already has.
        if (message.Message != "")
            m_message.Text = message.Message;
        if (message.Reward != "")
            m_RewardMessage.Text = message.Reward;
        // Tagged with this banner, so that WhenDestroyed can stop the call if the banner goes
        // early.
        Tweens.Call(playTime, CloseAndCheckQueue).Tagged(this);
    }

    private void CloseAndCheckQueue()
    {
        // Closes before showing the next, and passes useQueue: false so that the message just
        // taken out cannot be put back at the end of the queue.
        Close();
        if (m_MessageQueue.TryDequeue(out var next))
            Show(next, useQueue: false, PlaySeconds);
    }

    protected override void WhenDestroyed()
    {
        Tweens.StopTagged(this);
        base.WhenDestroyed();
    }
}
