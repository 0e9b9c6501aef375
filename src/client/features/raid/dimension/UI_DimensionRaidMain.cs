/*
 * Shows the stages of one raid group and the details of the chosen one, and leads on to its
 * records, its rewards and the party matching. The page loads the main screen, which picks a stage
 * whenever it is enabled and redraws through UpdateView after each change of choice. The chosen
 * stage is the state the whole screen works from; the slots are handed it and keep only their own
 * stage. What is open, paid out or possible now is asked of DimensionRaidManager on each redraw
 * and not stored.
 */
using Engine;

/// <summary>The stages of the dimension raid.</summary>
public sealed class UIPage_DimensionRaid : UIPageBase
{
    public override TextEnum GetTitleTextKey() => TextEnum.UI_DIMENSIONRAID_BATTLE_RESULT_TITLE;

    protected override void OnOpen()
    {
        base.OnOpen();
        LoadUI<UI_DimensionRaidMain>();
    }
}

/// <summary>The stages left, the chosen one with its rewards right. From the menu it leads to the lobby; at the portal there, into a party.</summary>
public sealed class UI_DimensionRaidMain : PageScreen
{
    private const int StageGroup = 1;

    /// <summary>
    /// Null when the group is empty or none of its stages is open. The details are then hidden and
    /// the click handlers that need a stage do nothing.
    /// </summary>
    private DimensionRaidRuleData? m_Stage;

    /// <summary>
    /// Matched to the stages by position; stages beyond the last slot are not listed.
    /// </summary>
    public DimensionRaidStageSlot[] m_StageSlots = [];
    public SceneObject m_Details;
    public Image m_Icon;
    public Image m_BackgroundImage;
    public SceneObject m_Locked;
    public SceneObject m_WeeklyRewardWaits;
    public Label m_StageLevel;
    public Label m_StageName;
    public Label m_RequireMemberCount;
    public Label m_StageDifficulty;
    public Label m_MinAttack;
    public Label m_MinDefence;
    public UI_TabControl_Basic m_RewardTab;
    public UI_ItemSlotHolder[] m_Rewards = [];
    public SceneObject m_RewardReceived;
    public Label m_RewardGold;
    public Label m_RewardExp;
    public Label m_InvitePartyText;
    public Button m_InviteParty;

    private static DimensionRaidManager Raid => DimensionRaidManager.instance;

    /// <summary>
    /// Comes sorted by stage number from the table, which both the slot order and the choice in
    /// WhenEnabled rely on.
    /// </summary>
    private static IReadOnlyList<DimensionRaidRuleData> Stages => DimensionRaidRuleDataTable.instance.GetGroup(StageGroup);

    /// <summary>
    /// Takes a locked stage too: its details can be read, while UpdateView shows the lock and
    /// disables the party button.
    /// </summary>
    public void OnClickStage(DimensionRaidRuleData stage)
    {
        m_Stage = stage;
        UpdateView();
    }

    public void OnClickShowDiscription()
    {
        if (m_Stage is { } stage)
        {
            UI_BMessageBox_Help.Show(
                TextEnum.UI_DimensionRaidMain_12001169.Text(), TextDataTable.instance.GetText(stage.ClearConditionTextIndex),
                stage.StartNotifyIcon, Align.Center, true, UI_BMessageBox_Help.ButtonType.None);
        }
    }

    public void OnClickShowRecords()
    {
        if (m_Stage is { } stage)
            UIManager.instance.GetOrNew<UI_DimensionRaidRanking_Popup>().RequestGetData(stage);
    }

    public void OnClickInviteParty()
    {
        if (m_Stage is not { } stage)
            return;

        // The matching starts only in the lobby and only if the player can invite. In the lobby
        // without that right a notice is shown; anywhere else the player is offered the way to the
        // lobby, unless the battle mode check holds it back.
        if (Raid.CanInviteParty && Raid.IsLobbyScene)
            PartyMatchingManager.instance.StartManualMatchingUI(PartyMatchingManager.PartyMatchTypes.DimensionRaid, stage.Index, requireTicket: 0);
        else if (Raid.IsLobbyScene)
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.UI_DimensionRaidMain_12001123);
        else if (!SceneManager.instance.CheckPlayerBattleMode())
            AskForLobby();
    }

    /// <summary>
    /// The tab number is not needed, because ShowRewards reads the selected index from the control.
    /// </summary>
    public void OnSelectRewardTab(int tab) => ShowRewards();

    protected override void WhenStarted()
    {
        foreach (var slot in m_Rewards)
            slot.AddOnClick(OnClickRewardSlot);
    }

    /// <summary>The hardest stage that is open is chosen.</summary>
    protected override void WhenEnabled()
    {
        // With stages 1 and 2 open and 3 closed this gives stage 2. It runs at each enabling, so
        // an earlier choice is not kept.
        m_Stage = Stages.LastOrDefault(Raid.IsOpen);
        UpdateView();
    }

    private void OnClickRewardSlot(ItemClient? item)
    {
        // Moonstones have a popup of their own; everything else, a null item included, goes to the
        // general reward popup.
        if (item is RewardItem { invenItemClient.itemData.Type: E_ITEM_TYPE.MOONSTONE } moonstone)
            UI_MoonstonePopupInfo.ShowAsPopup(moonstone, Owner);
        else
            UI_RewardPopup.Show(item, enableLinkToContents: true, null);
    }

    private static void AskForLobby()
    {
        var box = UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE, TextEnum.UI_DimensionRaidMain_12001118);
        // The change of scene is handed over as a callback, so that it follows the cancelling of a
        // running matching and does not overtake it.
        box.OnOK = static () => SceneManager.CancelMatchingFirst(static () => SceneManager.instance.GoToScene(Raid.DimensionRaidLobbyMapIndex, E_FIELD_JOIN_TYPE.REALM));
    }

    private void UpdateView()
    {
        // Comes before the null check, so that the list is filled even when no stage is chosen.
        // Slots past the last stage get null and hide. The slot marks the selection by comparing
        // references, which works because both stages come from the same table.
        for (var i = 0; i < m_StageSlots.Length; i++)
            m_StageSlots[i].SetData(Stages.ElementAtOrDefault(i), m_Stage);
        m_Details.Active = m_Stage is not null;
        if (m_Stage is not { } stage)
            return;

        var isOpen = Raid.IsOpen(stage);
        (m_Icon.Sprite, m_BackgroundImage.Sprite) = (DungeonLooks.SpriteOf(stage.BossPortraitName), DungeonLooks.SpriteOf(stage.MainBackgroundImage));
        m_Locked.Active = !isOpen;
        // A locked stage does not show the mark, whatever the manager says about its reward.
        m_WeeklyRewardWaits.Active = isOpen && Raid.CanReceiveWeeklyReward(stage);
        (m_StageLevel.Text, m_StageName.Text) = (TextEnum.UI_DimensionRaidMain_12001128.Text(stage.StageLevel), stage.StageName);
        m_RequireMemberCount.Text = PartyMatchingManager.GetMatchUserCountText(PartyMatchingManager.PartyMatchTypes.DimensionRaid, stage.MapIndex);
        DungeonLooks.ShowOwnNeeds(m_StageDifficulty, m_MinAttack, m_MinDefence, IndunRuleDataTable.instance.GetItemFromPool(stage.MapIndex));
        // Has to follow ShowOwnNeeds, which is handed the difficulty label; the two figures then
        // take the color that label has afterwards.
        m_MinAttack.Color = m_MinDefence.Color = m_StageDifficulty.Color;
        m_InvitePartyText.Text = (Raid.CanInviteParty ? TextEnum.UI_DimensionRaidMain_12001140 : TextEnum.UI_DimensionRaidMain_12001176).Text();
        // Depends on the lock alone. A player who cannot invite can still press the button, and
        // OnClickInviteParty then answers with the notice or the way to the lobby.
        m_InviteParty.Interactable = isOpen;
        ShowRewards();
    }

    private void ShowRewards()
    {
        if (m_Stage is not { } stage || DimensionRaidRuleDataTable.instance.GetRewardData(stage.Index) is not { } reward)
            return;

        // An index of 0 or below counts as the weekly tab, so -1 shows the weekly reward as well.
        var isWeekly = m_RewardTab.SelectedIndex <= 0;
        // RewardOf gives null only for types other than these two, so the result is not null here.
        var items = RewardItem.CreateRewardItems(
            reward.RewardOf(isWeekly ? DimensionRaidRewardType.WEEKLY : DimensionRaidRewardType.REPEAT)!, CharacterManager.instance.SelectedCharacterIndex.Value, getDetailList: true);
        // With two items and four slots, slots 0 and 1 are filled and 2 and 3 hidden, which also
        // clears away what a longer reward left there. Items beyond the last slot are not shown.
        for (var i = 0; i < m_Rewards.Length; i++)
        {
            m_Rewards[i].Owner.Active = i < items.Count;
            if (i < items.Count)
                m_Rewards[i].UpdateView(items[i]);
        }
        // Only the weekly reward can be used up, so the mark stays off on the other tab.
        m_RewardReceived.Active = isWeekly && !Raid.CanReceiveWeeklyReward(stage);
        (m_RewardGold.Text, m_RewardExp.Text) = ($"{reward.RewardGold:n0}", $"{reward.RewardExp:n0}");
    }
}

/// <summary>A stage in the list: closed, waiting with the week's reward, or done for this week.</summary>
public sealed class DimensionRaidStageSlot : BComponent
{
    private DimensionRaidRuleData? m_Stage;

    public Image m_Icon;
    public Label m_StageLevel;
    public Label m_StageName;
    public Label m_Message;
    public SceneObject m_Selection;
    public SceneObject m_Locked;

    /// <summary>It is the one to take on next.</summary>
    public SceneObject m_Focused;
    public Signal<DimensionRaidRuleData> OnStage = new();

    /// <param name="stage">Null hides the slot.</param>
    public void SetData(DimensionRaidRuleData? stage, DimensionRaidRuleData? selected)
    {
        m_Stage = stage;
        // Set before the return, so that an empty slot disappears along with its old texts.
        Owner.Active = stage is not null;
        if (stage is null)
            return;

        var raid = DimensionRaidManager.instance;
        var isOpen = raid.IsOpen(stage);
        (m_StageLevel.Text, m_StageName.Text) = (TextEnum.UI_DimensionRaidMain_12001128.Text(stage.StageLevel), stage.StageName);
        // Three cases: no text for a closed stage, one text while the weekly reward waits and
        // another once it does not.
        m_Message.Text = !isOpen ? "" : (raid.CanReceiveWeeklyReward(stage) ? TextEnum.UI_DimensionRaidMain_12001133 : TextEnum.UI_DimensionRaidMain_12001132).Text();
        m_Icon.Sprite = DungeonLooks.SpriteOf(stage.StartNotifyIcon);
        (m_Selection.Active, m_Locked.Active, m_Focused.Active) = (stage == selected, !isOpen, raid.IsNextChallenge(stage));
    }

    public void OnClickSlot()
    {
        // SetData sets the stage and the visibility together, so the stage is null only for a
        // hidden slot or one not yet filled.
        if (m_Stage is not null)
            OnStage.Raise(m_Stage);
    }
}
