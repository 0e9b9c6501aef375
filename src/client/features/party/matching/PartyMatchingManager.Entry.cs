/*
 * Takes the player from a server match result into the matched content. SC_MatchResult has
 * PrepareContent set up the content's managers, stores the match, and then hands the packet to a
 * waiting step or calls EnterPartyScene. From there control runs through an optional change of
 * server, the count-down in WaitForMoveScene and LoadPartyScene, which changes the scene or sends
 * a join request through SendJoin. Much of this runs in callbacks, so the stored match type, join
 * key and map index have to stay in place until the join is sent.
 */
using Engine;

// From the match result through the count-down into the content.
public sealed partial class PartyMatchingManager
{
    private const float EnterCountSeconds = 3;

    public void SC_MatchResult(SC_MatchResult packet)
    {
        // While a cancel is pending, the result is dropped and no content is entered. The field
        // holds the connection on which the cancel was requested, so the cancel is sent again only
        // when the connection has changed since then.
        if (m_RequestMatchingCancel is { } connection)
        {
            // The request was lost with its connection, or the server would not repeat the result.
            if (connection != Connection)
                PacketFlow_Match.CS_MatchCancel();
            return;
        }

        PrepareContent(packet.matchArgument);
        MovieSceneManager.instance.ForceSkipMovieSceneEvent();
        // The switch below and the later steps read PartyMatchType, so the server's match type has
        // to be converted and stored before them.
        SetPartyMatchInfo(ConvertFromServerMatchType(packet.matchArgument.matchType), packet.joinKey, packet.matchArgument.mapIndex);
        switch (PartyMatchType)
        {
            // The kinds named here do not enter yet. Their waiting screen, or PartyPlayManager for
            // the dimension raid, receives the whole packet, including the server data that the
            // default case passes straight to EnterPartyScene.
            case PartyMatchTypes.BattleField or PartyMatchTypes.HolyWar:
                Screens.GetOrNew<UI_BattleField_WaitingLines>().SetData(packet);
                break;
            case PartyMatchTypes.SiegeSkirmish:
                Screens.GetOrNew<UI_SiegeSkirmish_Waiting>().SetData(packet);
                break;
            case PartyMatchTypes.DimensionRaid:
                PartyPlayManager.instance.Save_SC_MatchResult(packet);
                break;
            default:
                EnterPartyScene(packet.isSameServer, packet.serverIndex);
                break;
        }
    }

    public void EnterPartyScene(bool isSameServer, int serverIndex)
    {
        SetPartyMatchState(PartyMatchingStateTypes.WaitMoveScene);
        if (isSameServer)
        {
            Load();
            return;
        }

        // A change of server is a chain of callbacks: leave the field, change the server, then
        // Load. Each callback is assigned before the request that leads to it, so the completion
        // cannot come while none is set.
        PacketFlow.OnLeaveFieldComplete = () =>
        {
            PacketFlow_Connection.OnChangeServerComplete = Load;
            PacketFlow_Connection.Send_CS_ChangeServer(serverIndex);
            UseJoinKeyForChangeServer = true;
        };
        PacketFlow.Send_PN_DisconnectHost();

        void Load()
        {
            // The entry is now under way, so whoever registered for a cancelled match is no longer
            // called.
            OnPartyMatchCanceled = null;
            WaitForMoveScene(useDisconnectHost: isSameServer);
        }
    }

    /// <summary>
    /// Null means that the match leaves no entry record: PrepareContent then keeps the last entry
    /// in IndunManager as it was, for example for a quest match or a battlefield.
    /// </summary>
    private static IndunEntryType? GetEntryType(E_MATCH_TYPE type) => type switch
    {
        E_MATCH_TYPE.DUNGEON_MATCH => IndunEntryType.Party,
        E_MATCH_TYPE.RAID_MATCH => IndunEntryType.RaidParty,
        E_MATCH_TYPE.TOWER_MATCH => IndunEntryType.EternalSanctum_Guild_Party,
        E_MATCH_TYPE.GUILD_DUNGEON_MATCH => IndunEntryType.GuildDungeon_Party,
        E_MATCH_TYPE.GENOCIDE_DUNGEON_MATCH => IndunEntryType.Genocide_Dungeon,
        _ => null,
    };

    private void PrepareContent(MatchArgument argument)
    {
        if (GetEntryType(argument.matchType) is { } entryType)
        {
            var dungeons = IndunManager.instance;
            dungeons.LastEntryMapType = SceneManager.instance.GetSceneType(SceneDataTable.instance.Get(argument.mapIndex));
            (dungeons.IsLastEntryPortal, dungeons.LastEntryType) = (IndunEnterMethod.BY_UI_INTERACTION, entryType);
        }

        // This is independent of the entry record above. A DUNGEON_MATCH passes through both
        // steps, a RAID_MATCH only through the record, and a QUEST_MATCH only through this switch.
        switch (argument.matchType)
        {
            case E_MATCH_TYPE.DUNGEON_MATCH or E_MATCH_TYPE.QUEST_MATCH:
                AutoMatchStarted();
                break;
            case E_MATCH_TYPE.BATTLE_FIELD_MATCH:
                BattleFieldManager.instance.SelectRuleData = BattleFieldRuleDataTable.instance.Get(argument.mapIndex);
                break;
            case E_MATCH_TYPE.SIEGE_SKIRMISH_MATCH:
                SiegeSkirmishManager.instance.SelectRuleData = SiegeSkirmishRuleDataTable.instance.Get(argument.mapIndex);
                break;
            case E_MATCH_TYPE.DIMENSION_RAID_MATCH:
                PartyPlayManager.instance.PartyPlayState = PartyPlayManager.PartyPlayStateTypes.MatchingResult;
                break;
        }
    }

    private void WaitForMoveScene(bool useDisconnectHost)
    {
        // The lambda keeps useDisconnectHost until the count ends, but the map index is read only
        // then, in LoadPartyScene.
        Screens.GetOrNew<UI_PartyEnterCountDown>().RunCount(PartyMatchType, EnterCountSeconds, () => LoadPartyScene(useDisconnectHost));
        Screens.PageController.BackTo(1);
        Screens.Delete<UI_BMessageBox>();
        if (PacketFlow.TryGetScreen(out UI_FieldMap_Popup? map))
            map.SetActiveObject(false);

        if (PartyMatchType is PartyMatchTypes.ArenaPvp or PartyMatchTypes.ArenaColosseum)
            PartyTexts.Banner(TextEnum.COLOSEUM_MACTH_MSG_10);
        UtilCode.Vibrate(SystemDefine.VibrationType.Party);
    }

    /// <param name="useDisconnectHost">The player still stands on a host of this server.</param>
    private void LoadPartyScene(bool useDisconnectHost)
    {
        // A request would be lost now. After the reconnect the server repeats the result, or ends the matching.
        if (DisconnectHandler.instance.IsTryingReconnect)
            return;

        // Copied because the join callback below runs later, when the stored match may already be
        // cleared or replaced.
        var mapIndex = MatchingMapIndex;
        if (useDisconnectHost)
        {
            SceneManager.instance.GoToNextScene(mapIndex, partyMatch: true);
            return;
        }
        // Joining after a change of server needs a selected character. Without one the stored
        // match is cleared, so that the player does not stay in a matching that cannot go on.
        if (!CharacterManager.instance.Exists() || CharacterManager.instance.GetSelectedCharacterObjectData() is null)
        {
            ClearPartyMatchInfo();
            return;
        }

        // Set before SendJoin so that the answer finds it. Success loads the map, any other result
        // goes to ReSend_CS_JoinField, and the result is handed back unchanged.
        ClientLoading.On_SC_JoinField_Common = (result, _) =>
        {
            if (result == E_RESULT.SUCCESSED)
                SceneManager.instance.LoadScene(mapIndex);
            else
                ClientLoading.ReSend_CS_JoinField(result, E_FIELD_JOIN_TYPE.REALM);
            return result;
        };
        SendJoin((uint)mapIndex);
    }

    /// <summary>
    /// Reached only after a change of server, since on the same server GoToNextScene is used
    /// instead. The result callback of LoadPartyScene must already be set.
    /// </summary>
    private void SendJoin(uint mapIndex)
    {
        switch (PartyMatchType)
        {
            case PartyMatchTypes.Infiltration:
                ClientLoading.Send_CS_InfiltrationStartForParty();
                break;
            case PartyMatchTypes.ArenaPvp:
                ColosseumManager.instance.EnterArena(E_ARENA_TYPE.PVP, JoinKey);
                break;
            case PartyMatchTypes.ArenaColosseum:
                ColosseumManager.instance.EnterArena(E_ARENA_TYPE.COLOSSEUM, JoinKey);
                break;
            case PartyMatchTypes.BattleField:
                BattleFieldManager.instance.StartBattleSceneJoin(mapIndex);
                break;
            case PartyMatchTypes.SiegeSkirmish:
                SiegeSkirmishManager.instance.EnteringSiegeSkirmishField(mapIndex);
                break;
            case PartyMatchTypes.HolyWar:
                ConflictManager.instance.StartHolyWarJoin();
                break;
            // Both the host and the join key must be present in the raid's context. If one is null
            // the guard fails, and as the last case excludes DimensionRaid, no request is sent. A
            // null ReconnectInvite counts as false.
            case PartyMatchTypes.DimensionRaid when DimensionRaidManager.instance.Context is { HostIndex: { } host, JoinKey: { } key } raid:
                ClientLoading.CS_DimensionRaidJoin(host, key, raid.ReconnectInvite == true);
                break;
            case not (PartyMatchTypes.None or PartyMatchTypes.DimensionRaid):
                ClientLoading.Send_CS_IndunJoin(mapIndex);
                break;
        }
    }
}
