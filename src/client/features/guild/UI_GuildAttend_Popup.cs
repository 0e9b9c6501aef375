/*
 * Shows the guild's members with their time of attendance beside the steps of the attendance
 * reward. On opening, the popup prepares both scroll views, starts listening and asks for the
 * attendance list; it first draws what the storage already holds. A change of the stored guild
 * redraws the members, while the attendance event also scrolls to the current step and renews its
 * mark. The scroll views call back into the popup for each visible row, and the two row components
 * only display what they are given.
 */
using Engine;

/// <summary>Who has attended today, and the rewards that all get for it tomorrow.</summary>
public sealed class UI_GuildAttend_Popup : UIPopup, IGuildWindow
{
    /// <summary>
    /// The row components of the reward list, kept so that GuildAttendList can renew their marks
    /// without redrawing the rewards.
    /// </summary>
    private UI_GuildBoard_AttendRewardListItem[] m_steps = [];

    public Label m_textCount;
    public UI_ScrollViewTemplate m_members, m_rewards;

    private static GuildInformation Guild => UserDataStorage.GuildInfo.Value;

    /// <summary>
    /// The draw callbacks must be set before UpdateRect needs them. The listeners are added before
    /// the request, so its answer finds them in place, and the final UpdateView fills the popup
    /// until then.
    /// </summary>
    protected override void WhenEnabled()
    {
        m_members.SetUpdateRectDelegate(DrawMember);
        m_rewards.SetUpdateRectDelegate(DrawReward);
        m_rewards.Resize(GuildAttendanceRewardDataTable.instance.GetCount());
        m_rewards.UpdateRect(true);
        m_steps = m_rewards.GetItems<UI_GuildBoard_AttendRewardListItem>()!;
        WhileShown.Add(GuildManager.OnGuildAttendList, GuildAttendList);
        WhileShown.Listen(UserDataStorage.GuildInfo, (_, _) => UpdateView());
        Guild.RequestGuildMemberAttendanceList();
        UpdateView();
    }

    /// <summary>
    /// Scrolls to the current step once at the start from the data at hand, without waiting for the
    /// event.
    /// </summary>
    protected override void WhenStarted() => GuildAttendList();

    private void UpdateView()
    {
        m_members.Resize(Guild.MemberListCount);
        m_members.UpdateRect(true);
        m_textCount.Text = $"<color=#82B9FF>{Guild.AttendMemberList}</color>/{Guild.MemberListCount}{TextEnum.GUILD_HARD_01.Text()}";
    }

    private void GuildAttendList()
    {
        UpdateView();
        // The step serves as a row index and is limited to the last row. With five rows, step 5
        // becomes index 4 and step 3 stays index 3. Steps 0 and 1 do not scroll.
        var step = GuildAttendanceRewardDataTable.instance.GetAttendByLv();
        if (step > 1)
            m_rewards.Ensure(Math.Min(step, GuildAttendanceRewardDataTable.instance.GetCount() - 1), false);
        foreach (var row in m_steps)
            row.AttendRewardTag();
    }

    /// <summary>
    /// Draws only if the slot exists, the index still lies within the member list and the member is
    /// found. The list can shrink between resizing and drawing, so keep these checks.
    /// </summary>
    private void DrawMember(int indexUI, int indexData)
    {
        if (m_members.GetSlotByIndexUI<UI_GuildBoard_AttendListItem>(indexUI) is var row && row.Exists() && indexData < Guild.MemberListCount
            && Guild.GetInfo(Guild.GetCharNo(indexData)) is { } member)
        {
            row.UpdateView(member.char_nick, indexData, Guild.GetAttendTime(member.charNo));
        }
    }

    private void DrawReward(int indexUI, int indexData)
    {
        if (m_rewards.GetSlotByIndexUI<UI_GuildBoard_AttendRewardListItem>(indexUI) is var row && row.Exists()
            && GuildAttendanceRewardDataTable.instance.GetListData(indexData) is { } step)
        {
            row.UpdateView(step);
        }
    }
}

/// <summary>A member, and when he attended.</summary>
public sealed class UI_GuildBoard_AttendListItem : BComponent
{
    public Label m_textRank, m_textName, m_textTime;
    public SceneObject m_goAbsent;

    /// <summary>
    /// The rank is an index from 0, so 0 is shown as "1". A time below 1 means that the member has
    /// not attended: the time stays empty and the absent mark appears. From 1 on it is converted as
    /// minutes.
    /// </summary>
    public void UpdateView(string nick, int rank, int time)
    {
        (m_textRank.Text, m_textName.Text) = ($"{rank + 1}", nick);
        m_textTime.Text = time >= 1 ? GuildManager.ConvertToTimeTextByMinute(time) : "";
        m_goAbsent.Active = time < 1;
    }
}

/// <summary>How many must attend for a reward.</summary>
public sealed class UI_GuildBoard_AttendRewardListItem : BComponent
{
    /// <summary>
    /// Remembered from the last UpdateView, so that AttendRewardTag can be called later without the
    /// reward data.
    /// </summary>
    private int m_rewardLv;

    public Label m_textStep, m_textCount;
    public UI_ItemSlotHolder[] m_slots = [];
    public SceneObject m_goReached;

    public void UpdateView(GuildAttendanceRewardData rewardData)
    {
        m_rewardLv = rewardData.RewardLv;
        (m_textStep.Text, m_textCount.Text) = (TextEnum.GUILD_HARD_02.Text(rewardData.RewardLv), TextEnum.GUILD_HARD_03.Text(rewardData.AttendCount));
        // A package without data becomes an empty list, which hides all slots.
        var rewards = (RewardDataTable.instance.GetRewardPackageDatas(rewardData.PackageIndex) ?? []).ToList();
        for (var i = 0; i < m_slots.Length; i++)
        {
            // Slots beyond the rewards are hidden, and rewards beyond the slots are not shown: two
            // rewards in three slots leave the third one off.
            m_slots[i].SetActiveObject(i < rewards.Count);
            // The pattern matches a list of exactly one item, so a slot is filled only when the
            // reward yields a single item for the selected character.
            if (i < rewards.Count && RewardItem.CreateRewardItems(rewards[i].RewardInfoInfiltration, CharacterManager.instance.SelectedCharacterIndex.Value, getDetailList: true) is [var item])
                m_slots[i].UpdateView(item);
        }
        AttendRewardTag();
    }

    /// <summary>
    /// Marks the one step that equals the current level, not those below it: at level 3 only the
    /// row of step 3 is marked.
    /// </summary>
    public void AttendRewardTag() => m_goReached.Active = GuildAttendanceRewardDataTable.instance.GetAttendByLv() == m_rewardLv;
}
