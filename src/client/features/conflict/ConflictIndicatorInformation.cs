/*
 * Turns the conflict indicator on and off by the time left until the next announced conflict. A
 * new list from the server and a delayed call both lead to CheckConflictInfo, which sets the light
 * and plans its own next run.
 */
using static E_CONFLICT_EVENT_STATE;

/// <summary>Lit in the half hour before the next conflict.</summary>
public sealed class ConflictIndicatorInformation() : TimeCheckIndicatorInformation(IndicatorTarget.Conflict, E_CONTENT_TYPE.FIELD_CONFLICT)
{
    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        SetIndicatorState(IndicatorState.No);
        // Asks for a fresh list at login; the listener below then reacts to its arrival.
        PacketFlow_Conflict.Send_CS_ConflictFieldList(isForceSend: true);
        WhileLoggedIn.Listen(UserDataStorage.ConflictInfo, OnConflictInfoUpdated);
    }

    public void OnConflictInfoUpdated(ConflictInformation conflictInformation, ParameterType parameter) => CheckConflictInfo();

    private void CheckConflictInfo()
    {
        // A list may arrive while a look is still planned. Without this, both would go on planning
        // further ones.
        CancelDelayCall();
        var info = UserDataStorage.ConflictInfo.Value;
        var next = Enumerable.Range(0, info.GetEnterableInfoCount()).Select(info.GetEnterableInfo).FirstOrDefault(static entry => entry.State == PRE_EVENT);
        if (next.State != PRE_EVENT)
        {
            SetIndicatorState(IndicatorState.No);
            return;
        }

        float seconds = next.RemainTime;
        // The time is up but the list still says PRE_EVENT, so it is out of date. A new one is
        // requested and no look is planned.
        if (seconds == 0)
        {
            PacketFlow_Conflict.Send_CS_ConflictFieldList(isForceSend: true);
            return;
        }

        // The next look is when it lights, and the one after that when the conflict begins.
        var isSoon = seconds < UI_Conflict_Item.EnterableSeconds;
        SetIndicatorState(isSoon ? IndicatorState.Attention : IndicatorState.No);
        // The extra second carries the next look past the strict comparison: with 1000 seconds
        // more than the limit it comes after 1001, when the rest is one below the limit.
        DelayedCall(isSoon ? seconds : seconds - UI_Conflict_Item.EnterableSeconds + 1, CheckConflictInfo);
    }
}
