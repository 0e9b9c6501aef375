/*
 * Shows the figures of a finished siege in two popups that work on the same outcome and packet.
 * UI_SiegeReward fills in the player's own record, the best fighters and the reward. Closing it
 * only hides it and opens UI_SiegeDetailView, which lists all records by a weighted score and can
 * bring the hidden popup back. From either one the back button leaves the siege, through
 * SceneManager.CancelMatchingFirst and then ExitSiege.
 */
using Engine;

/// <summary>The end of a siege: the player's own figures, the best fighters, and what he gets.</summary>
[PlainTemplate(false)]
public sealed class UI_SiegeReward : UIPopup, IHasDeadline, INotice
{
    private const float SecondsToSwitch = 3;

    private SC_SiegeWarPlayResult m_SC_SiegeWarPlayResult = new();
    private SiegeOutcome m_Result;

    /// <summary>By <see cref="SiegeOutcome"/>.</summary>
    public SceneObject[] m_ResultTitle = [];
    public Label m_GuildName, m_CastleName, m_ResultGuildInfo;
    public Image m_JobImage, m_GuildMaster;
    public Label m_CharTitle, m_CharLevel, m_CharName;
    public Label m_KillPointPlayer, m_KillPointObject, m_KilledCount, m_AmountDamage, m_AmountHeal;

    /// <summary>After a win they take turns.</summary>
    public SceneObject m_MVPFrame, m_RewardFrame;
    public UI_SiegeRewardMVP m_MVPKillPointPlayer, m_MVPKillPointObject, m_MVPAmountDamage;
    public RewardPanel m_RewardPanel;
    public SceneObject m_ButtonRight, m_ButtonLeft;

    private static SiegeManager Siege => SiegeManager.instance;
    private static CastleWarInformation Castles => UserDataStorage.CastleWarInfo.Value;

    /// <summary>
    /// The two fields are set first, because ViewMyInfo and ViewRewardInfo read them and
    /// OnClick_Close hands them on.
    /// </summary>
    public void UpdateView(SiegeOutcome result, SC_SiegeWarPlayResult packet)
    {
        (m_Result, m_SC_SiegeWarPlayResult) = (result, packet);
        m_ResultTitle.ShowOnly((int)result);
        m_GuildName.Text = Castles.GetGuildName(Siege.MyGuildStatus.guildNo);
        // A defending guild's castle is the one it holds, any other's the one it attacks. If a row
        // is missing in either table, the name stays as it was.
        if (SiegeDataTable.instance.Get(Castles.IsDefenceGuild(false) ? Castles.MyGuildCastleIndex : Castles.MyGuildAttackCastleIndex) is { } castle
            && SceneDataTable.instance.Get(castle.MapIndex) is { } scene)
        {
            m_CastleName.Text = scene.SceneName;
        }
        m_ResultGuildInfo.Text = DescribeWinner(packet.winGuildNo, packet.playedTimeSec);
        m_ResultGuildInfo.Owner.Active = m_ResultGuildInfo.Text != "";
        ViewMyInfo();
        ViewMvp(packet.playerRecords);
        ViewRewardInfo();

        // Without anybody's figures there is no best.
        var hasBest = result.IsWin() && packet.playerRecords.Length > 0;
        (m_MVPFrame.Active, m_RewardFrame.Active, m_ButtonLeft.Active, m_ButtonRight.Active) = (hasBest, !hasBest, hasBest, hasBest);
        // The panels change by themselves only once, as OnClick_SwitchPanel sets no new timer.
        // After a defeat the reward alone is shown, without buttons.
        if (hasBest)
            After(SecondsToSwitch, OnClick_SwitchPanel);
    }

    /// <summary>
    /// Swaps the two frames, whichever is seen. It serves the buttons as well as the timer, so the
    /// timer is cancelled: a click after 2 seconds would otherwise be undone one second later.
    /// </summary>
    public void OnClick_SwitchPanel()
    {
        LatePresses.TakeAsOne();
        CancelTimer(OnClick_SwitchPanel);
        (m_MVPFrame.Active, m_RewardFrame.Active) = (m_RewardFrame.Active, m_MVPFrame.Active);
    }

    /// <summary>Goes on to everybody's figures, from where one can come back.</summary>
    public void OnClick_Close()
    {
        UIManager.instance.GetOrNew<UI_SiegeDetailView>().UpdateView(m_Result, m_SC_SiegeWarPlayResult);
        // Hidden, not closed, so that OnClickOpenSiegeReward finds it again with its figures
        // filled in.
        Owner.Active = false;
    }

    /// <summary>
    /// Unlike the close button, this leaves the siege. Nothing closes until CancelMatchingFirst
    /// runs the callback.
    /// </summary>
    public override bool OnDownBackButton()
    {
        SceneManager.CancelMatchingFirst(() =>
        {
            Close();
            Siege.ExitSiege(false);
        });
        return true;
    }

    /// <summary>
    /// Empty, which hides the line, if nobody won or the player's own side did. Winning attackers
    /// are named. For winning defenders the time decides: 900 seconds played of 1800 give the text
    /// without a name, the full 1800 the one with it. Without rule data the comparison with null is
    /// false, so the name is given.
    /// </summary>
    private static string DescribeWinner(long winner, int playedSeconds)
    {
        var (own, party, name) = (Siege.MySiegePlayPartyType, Siege.GetSiegePlayPartyType(winner), Castles.GetGuildName(winner));
        return winner == 0 || party == own ? ""
            : party != SiegePlayParty.DEFENSE ? TextEnum.UI_SiegeResult_17006249.Text(name)
            : playedSeconds < Siege.CurrentSiegeRuleData?.PlaySiegeTimeSec ? TextEnum.UI_SiegeResult_17006251.Text()
            : TextEnum.UI_SiegeResult_17006250.Text(name);
    }

    private void ViewMyInfo()
    {
        // Without a selected character the labels keep what they had.
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is not { } character)
            return;

        m_GuildMaster.ShowCommander(m_Result, character.CharacterNumber);
        var title = CharacterTitleDataTable.instance.GetCharacterTitleNameByIndex(character.TitleIndex, color: true);
        m_CharTitle.Owner.Active = title != "";
        (m_CharTitle.Text, m_CharName.Text, m_CharLevel.Text) = (title, character.CharacterNick, $"Lv{character.Level}");
        m_JobImage.Sprite = UtilCode.GetIconByCharacterClassEmblem(character.CharacterTableIndex);

        var own = Array.Find(m_SC_SiegeWarPlayResult.playerRecords, record => record.charNo == character.CharacterNumber);
        (m_KillPointPlayer.Text, m_KillPointObject.Text, m_KilledCount.Text) = ($"{own.killPointPlayer:n0}", $"{own.killPointObject:n0}", $"{own.killedCount:n0}");
        (m_AmountDamage.Text, m_AmountHeal.Text) = ($"{own.amountDamage:n0}", $"{own.amountHeal:n0}");
    }

    /// <summary>
    /// Each card looks for its own best, so one fighter may fill all three. Among equals MaxBy
    /// takes the first in the packet.
    /// </summary>
    private void ViewMvp(SiegePlayerRecord[] records)
    {
        // An empty list has no best to read. UpdateView hides the cards' frame in that case.
        if (records.Length == 0)
            return;
        Show(m_MVPKillPointPlayer, static record => record.killPointPlayer);
        Show(m_MVPKillPointObject, static record => record.killPointObject);
        Show(m_MVPAmountDamage, static record => record.amountDamage);

        void Show(UI_SiegeRewardMVP card, Func<SiegePlayerRecord, int> value)
        {
            var best = records.MaxBy(value);
            card.SetSiegeRewardMVP(best.charNick, best.charIndex, value(best));
        }
    }

    private void ViewRewardInfo()
    {
        if (Siege.CurrentSiegeRuleData is not { } rule)
            return;
        // Taken and Defended bring the reward for winning, Repelled and Lost the one for defeat.
        if (m_Result.IsWin())
            m_RewardPanel.ShowRuleReward(rule.WinRewardType, rule.WinRewardRefIndex, rule.WinRewardAmount);
        else
            m_RewardPanel.ShowRuleReward(rule.DefeatRewardType, rule.DefeatRewardRefIndex, rule.DefeatRewardAmount);
    }
}

/// <summary>The best fighter in something.</summary>
public sealed class UI_SiegeRewardMVP : BComponent
{
    public Image m_CharJob;
    public Label m_CharNick, m_Score;

    public void SetSiegeRewardMVP(string charNick, uint charIndex, int value)
    {
        m_CharJob.Sprite = UtilCode.GetIconByCharacterClassEmblem((int)charIndex);
        (m_CharNick.Text, m_Score.Text) = (charNick, $"{value:n0}");
    }
}

/// <summary>What everybody did in the siege, the best first.</summary>
[PlainTemplate(false)]
public sealed class UI_SiegeDetailView : UIPopup, INotice
{
    public Label m_GuildName, m_PlayTime;

    /// <summary>By <see cref="SiegeOutcome"/>.</summary>
    public SceneObject[] m_ResultTitle = [];
    public UI_ScrollViewTemplate m_ScrollView;

    public void UpdateView(SiegeOutcome result, SC_SiegeWarPlayResult packet)
    {
        m_GuildName.Text = UserDataStorage.CastleWarInfo.Value.GetGuildName(SiegeManager.instance.MyGuildStatus.guildNo);
        m_PlayTime.Text = ShortTexts.Format("{0:00}:{1:00}", packet.playedTimeSec / 60, packet.playedTimeSec % 60);
        m_ResultTitle.ShowOnly((int)result);
        // The index is given after sorting, so it is the rank from 0. The sort is stable: equal
        // scores keep the packet's order.
        m_ScrollView.SetData([.. packet.playerRecords.OrderByDescending(ScoreOf)
            .Select((record, index) => new SiegeDetailViewAtScrollViewSlotInfo(index, record, result))]);
    }

    public void OnClickOpenSiegeReward()
    {
        Close();
        // The reward popup may be gone by now; then this one just closes.
        if (UIManager.instance.Get<UI_SiegeReward>() is var reward && reward.Exists())
            reward.Owner.Active = true;
    }

    public void OnClickSiegeExit() => SceneManager.CancelMatchingFirst(() =>
    {
        SiegeManager.instance.ExitSiege(false);
        Close();
    });

    public override bool OnDownBackButton()
    {
        OnClickSiegeExit();
        return true;
    }

    /// <summary>
    /// A weighted sum in which being killed counts against the fighter. The weights come from the
    /// client's configuration, with 0 as the default, which leaves a figure out. With weights of 2
    /// for player points, 1 for object points, 5 for deaths and 0 for the rest, 10 player points, 4
    /// object points and 3 deaths give 20 + 4 - 15 = 9.
    /// </summary>
    private static float ScoreOf(SiegePlayerRecord record)
    {
        return Weight(ClientConfigData.Keys.SiegeKillPointMult) * record.killPointPlayer + Weight(ClientConfigData.Keys.SiegeKillPointObjectMult) * record.killPointObject
            + Weight(ClientConfigData.Keys.SiegeAmountDamageMult) * record.amountDamage + Weight(ClientConfigData.Keys.SiegeAmountHeal) * record.amountHeal
            - Weight(ClientConfigData.Keys.SiegeKilledCount) * record.killedCount;

        static float Weight(string key) => ClientConfigDataTable.instance.FindFloatValue(key, 0);
    }
}

/// <param name="Index">From 0.</param>
public sealed record SiegeDetailViewAtScrollViewSlotInfo(int Index, SiegePlayerRecord SiegePlayerRecord, SiegeOutcome Result);

/// <summary>
/// One row of the list, filled from a SiegeDetailViewAtScrollViewSlotInfo.
/// </summary>
public sealed class UI_SiegeDetailViewAtScrollViewSlot : ScrollViewSlot
{
    private const int TopRanks = 3;

    public SceneObject m_Top3RankImage, m_TagMe;
    public Label m_RankText, m_NameText;
    public Image m_JobIconImage, m_GuildMaster;
    public Label m_KillPointPlayer, m_KillPointObject, m_KilledCount, m_AmountDamage, m_AmountHeal;

    /// <summary>
    /// Writes every label, icon and mark at each call, so a slot that gets another record keeps
    /// nothing of the last one. Data of another type leaves the slot untouched.
    /// </summary>
    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not SiegeDetailViewAtScrollViewSlotInfo { SiegePlayerRecord: var record } info)
            return;

        // Index 0 to 2 get the picture and read as ranks 1 to 3.
        m_Top3RankImage.Active = info.Index < TopRanks;
        (m_RankText.Text, m_NameText.Text) = ($"{info.Index + 1}", record.charNick);
        m_JobIconImage.Sprite = UtilCode.GetIconByCharacterClassEmblem((int)record.charIndex);
        (m_KillPointPlayer.Text, m_KillPointObject.Text, m_KilledCount.Text) = ($"{record.killPointPlayer}", $"{record.killPointObject}", $"{record.killedCount}");
        (m_AmountDamage.Text, m_AmountHeal.Text) = ($"{record.amountDamage:n0}", $"{record.amountHeal:n0}");
        // Compared with the commander of the player's own guild, so no other guild's commander
        // gets the badge.
        m_GuildMaster.ShowCommander(info.Result, record.charNo);
        m_TagMe.Active = CharacterManager.instance.IsPlayerNumber(record.charNo);
    }
}
