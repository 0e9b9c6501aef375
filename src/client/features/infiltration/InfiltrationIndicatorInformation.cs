/*
 * Calls for attention when the selected realm has a map whose ticket fee is covered and whose
 * required quest group is completed. Login, a changed ticket count and a completed quest event all
 * lead to CheckIndicatorState, which works the answer out anew through CanEnterAny. The quest
 * listener is added at login and removed at logout, and the two must stay paired.
 */
using Engine;

/// <summary>Tickets enough for an infiltration that the main quests have opened.</summary>
public class InfiltrationIndicatorInformation()
    : TicketIndicatorInformation(IndicatorTarget.Infiltration, E_CONTENT_TYPE.INFILTRATION, E_TICKET_TYPE.INFILTRATION)
{
    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        if (QuestManager.instance.Exists())
            QuestManager.instance.OnEventQuestCompleted.Add(OnEventQuestCompleted);
        CheckIndicatorState();
    }

    public override void OnPlayerLogout(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogout(characterObjectData);
        if (QuestManager.instance.Exists())
            QuestManager.instance.OnEventQuestCompleted.Remove(OnEventQuestCompleted);
    }

    public void CheckIndicatorState() => SetIndicatorState(CanEnterAny() ? IndicatorState.Attention : IndicatorState.No);

    protected override void OnTicketCountChanged() => CheckIndicatorState();

    private bool CanEnterAny()
    {
        // Without tickets the answer is no, even for a map with no fee.
        if (TicketCount <= 0 || UserDataStorage.AccountInfo.Value.SelectedRealm is not { } realm || !QuestManager.instance.Exists())
            return false;

        foreach (var map in InfiltrationDataTable.instance.GetAll())
        {
            var group = realm.Index == (int)E_REALM.HOLLIN ? map.HollinRequireQuestGroupIndex : map.TarskRequireQuestGroupIndex;
            // With 2 tickets a map that costs 3 is passed over; one fitting map is enough.
            if (TicketCount >= map.RequireTickets && QuestManager.instance.IsCompletedMainQuestGroup(group))
                return true;
        }
        return false;
    }

    private void OnEventQuestCompleted(QuestProcess? quest, QuestCompletedEventArgs arguments) => CheckIndicatorState();
}
