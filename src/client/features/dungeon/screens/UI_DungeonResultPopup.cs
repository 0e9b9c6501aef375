/*
 * Shows what an instant clear earned and lets the player clear the same dungeon again or leave.
 * UpdateView stores the map from the result packet, and OnClick_Retry relies on it, so a result
 * must be shown before a retry.
 */
using Engine;

/// <summary>The rewards of a dungeon that was cleared without playing; it offers to do that again.</summary>
public sealed class UI_DungeonResultPopup : UIPopup
{
    public Label m_completeTicket;
    public Label m_dungeonTicket;
    public RewardPanel m_rewardPanel;

    public int MapIndex { get; private set; }

    public void UpdateTickets() =>
        (m_completeTicket.Text, m_dungeonTicket.Text) = (DungeonText.TicketsOrCount(E_TICKET_TYPE.DUNGEON_CLEAR), DungeonText.TicketsOrCount(E_TICKET_TYPE.DUNGEON));

    public void UpdateView(SC_IndunResult packet)
    {
        MapIndex = packet.entryNode.dungeonIndex;
        GameApp.instance.UniqueNotificationManager.TryEnqueue(UI_GameResult_Dungeon.ShowRewards(m_rewardPanel, packet));
    }

    public void OnClick_Retry()
    {
        // A retry that is turned down here, or for which CompleteDungeonEnter returns false,
        // leaves the popup open.
        if (IndunRuleDataTable.instance.GetItemFromPool(MapIndex) is { HasClearTickets: true, ShowingEntryInfo.IsUsedUp: true })
            DungeonText.Refuse(TextEnum.Dungeon_NoInstantClearsLeft);
        else if (IndunManager.instance.CompleteDungeonEnter(MapIndex))
            Close();
    }

    public void OnClick_Confirm()
    {
        Close();
        // Without a clear sent by the cheats, closing is enough; otherwise the flag is used up and
        // the player goes back to the last field.
        if (CheatManager.instance is var cheats && !(cheats.Exists() && cheats.m_DungeonClearSent))
            return;
        cheats.m_DungeonClearSent = false;
        SceneManager.instance.GoToNextScene(SceneManager.instance.Sequence.GetLastField());
    }

    public void OnClick_Close() => Close();
}
