/*
 * Shows the castle selected on the castles' page, with its map, battle time, party limit and
 * rewards, and sends the developer's join request for it. WhenStarted looks up the castle first,
 * then its scene and its rule, and stores the map index that OnClickEnter sends later.
 */
using Engine;

/// <summary>A developer's way into the siege of the castle that the castles' page has chosen.</summary>
public sealed class UI_CastleWarEnter_Popup : UIPopup
{
    /// <summary>
    /// The battle time is shown in minutes within the hour: 1800 seconds read 30.
    /// </summary>
    private const int SecondsPerMinute = 60, MinutesPerHour = 60;

    private int m_MapIndex;

    public Image m_IamgeMap;
    public Label m_TextCastleName, m_TextDescription, m_TextBattleTime, m_TextMaxEnterNumber;
    public UI_ItemSlotHolder m_ItemWin, m_ItemLose;

    public void OnClickEnter()
    {
        // Set before the disconnect is sent, so that the join request is already waiting when
        // leaving the field completes.
        PacketFlow.OnLeaveFieldComplete = () => PacketFlow_Siege.Send_CS_SiegeWarJoinCheat(m_MapIndex);
        PacketFlow.Send_PN_DisconnectHost();
        Close();
    }

    public void OnClickEnterParty() => UIManager.instance.New<UI_PartyInvitePopup>(parent: Owner.Parent).SetCastleWarInviteUI();

    public void OnClickHelp() => UI_BMessageBox_Help.Show(
        TextEnum.Siege_OutGame_Message92.Text(), TextEnum.Siege_OutGame_Message93.Text() + TextEnum.Siege_OutGame_Message177.Text(), Align.Center, useSign: true);

    protected override void WhenStarted()
    {
        // Without a castle there is no map to join, so the popup closes before anything is filled
        // in.
        if (SiegeDataTable.instance.Get(UIPage_CastleWar.CastleInfoSelectIndex) is not { } castle)
        {
            Close();
            return;
        }

        m_MapIndex = castle.MapIndex;
        ItemLooks.SetSprite(m_IamgeMap, castle.Icon);
        if (SceneDataTable.instance.Get(m_MapIndex) is { } scene)
            (m_TextCastleName.Text, m_TextDescription.Text) = (scene.SceneName, scene.SceneDesc);
        // A missing rule leaves the popup open with its map and name. Only the time, the party
        // limit and the rewards stay unset, and entering needs none of them.
        if (SiegeRuleDataTable.instance.GetData(castle.RuleIndex) is not { } rule)
            return;

        (m_TextBattleTime.Text, m_TextMaxEnterNumber.Text) = ($"{rule.PlaySiegeTimeSec / SecondsPerMinute % MinutesPerHour}", $"{rule.MaxPartyMemberCount}");
        Show(m_ItemWin, new(rule.WinRewardType, rule.WinRewardRefIndex, rule.WinRewardAmount));
        Show(m_ItemLose, new(rule.DefeatRewardType, rule.DefeatRewardRefIndex, rule.DefeatRewardAmount));
    }

    private static void Show(UI_ItemSlotHolder slot, RewardInformation reward) =>
        slot.UpdateView(RewardItem.CreateRewardItem(reward, CharacterManager.instance.SelectedCharacterIndex.Value));
}
