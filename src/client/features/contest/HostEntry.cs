/// <summary>The way into a contest's host, and back to the field when the host does not let the player in.</summary>
public static class HostEntry
{
    /// <summary>For a join that has succeeded. The map loads now.</summary>
    public static void Await(ClientHostEntryInfo entry, Action onStanding, Action onFailed)
    {
        var changedPreset = PacketFlow.PrepareEntry(entry);
        ClientLoading.On_SC_HostLoadingComplete.Add(result =>
        {
            if (result != E_RESULT.SUCCESSED || !PacketFlow.PlaceAtStart(entry))
            {
                onFailed();
                PacketFlow.LeaveUnloadedHost(TextEnum.MESSAGE_PacketFlow_02);
                return;
            }

            IndunManager.instance.DungeonState = DungeonProgressState.None;
            SceneManager.instance.OnSceneJoinPacket();
            UserDataStorage.BattleInfo.ResetRevivePenalty();
            PartyMatchingManager.instance.ClearPartyMatchInfo();
            onStanding();
            if (changedPreset)
                UI_StatusGrowth.ShowTotalAttackDefenseChange_Force(true);
        });
    }
}
