// A match without other players, for a look at its map.
public sealed partial class ColosseumManager
{
    /// <summary>Goes to the map of the running season's rule. No match is asked for.</summary>
    public void EnterArenaTest(E_ARENA_TYPE arenaType, ArenaPlayType arenaPlayType)
    {
        BeginEntry(arenaType);
        if (CurrentModeController?.SetRuleData(arenaPlayType) is { } rule)
        {
            SceneManager.instance.GoToScene(rule.MapIndex, E_FIELD_JOIN_TYPE.REALM);
            return;
        }

        CancelColosseum();
        UI_BMessageBox.Show(TextEnum.MSG_COMMON_08, TextEnum.MapAnnounceTable_7002043);
    }
}
