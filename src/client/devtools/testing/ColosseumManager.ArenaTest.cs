// A match without other players, for a look at its map.
public partial class ColosseumManager
{
    /// <summary>Goes to the map of the running season's rule. No match is asked for.</summary>
    public void EnterArenaTest(E_ARENA_TYPE arenaType, ArenaPlayType arenaPlayType)
    {
        ResetMatch();
        CurrentFieldState = FIELD_STATE.FIELD_IDLE;
        (ArenaModeController? mode, object? season) = arenaType switch
        {
            E_ARENA_TYPE.COLOSSEUM => (ArenaColosseumModeController, UserDataStorage.ArenaColosseumInfo.SeasonInfo.Value.SeasonData),
            E_ARENA_TYPE.PVP => (ArenaPvpModeController, UserDataStorage.ArenaPvpInfo.SeasonInfo.Value.SeasonData),
            _ => ((ArenaModeController?)null, (object?)null),
        };
        if (season is null || mode?.SetRuleData(season, arenaPlayType) is not { } rule)
        {
            UI_BMessageBox.Show(TextEnum.MSG_COMMON_08, TextEnum.MapAnnounceTable_7002043);
            return;
        }

        DisconnectHandler.instance.OnReconnect -= OnReconnectToServer;
        DisconnectHandler.instance.OnReconnect += OnReconnectToServer;
        SceneManager.instance.OnSceneJoinComplete.Remove(OnSceneJoinComplete);
        SceneManager.instance.OnSceneJoinComplete.Add(OnSceneJoinComplete);
        SceneManager.instance.GoToScene(rule.MapIndex, E_FIELD_JOIN_TYPE.REALM);
    }
}
