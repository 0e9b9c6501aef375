using System.Numerics;
using Engine;
using SceneType = SceneData.SceneType;

// Every way to another map: leave the host, join the next one, load its scene.
public sealed partial class SceneManager
{
    /// <summary>How a move is meant; it writes down why it did not begin.</summary>
    /// <param name="dwStartPosIndex">The portal or camp that was chosen.</param>
    public class JoinSceneArgs(uint dwStartPosIndex = 0, HostObjective objective = HostObjective.NOT_SPECIFIED)
    {
        public enum Result
        {
            Success = 0,
            SameScene = 1,
            BattleMode = 2,
        }

        public Result result { get; set; }
        public uint dwStartPosIndex { get; } = dwStartPosIndex;
        public HostObjective objective { get; } = objective;
        public bool isInfilterator { get; set; }
    }

    /// <summary>A day of the week's dungeon.</summary>
    public sealed class JoinSceneDailyArgs : JoinSceneArgs
    {
        public byte dayOfWeek { get; set; }
        public byte selectOfWeek { get; set; }
        public int UseUserCash { get; set; }
    }

    public sealed class JoinSceneDimensionRaidArgs : JoinSceneArgs
    {
        public uint HostId { get; set; }
    }

    private const float SoundChangeSeconds = 0.5f;

    private int m_returnCampAreaIndex;

    /// <summary>The player stands in the new scene.</summary>
    public XAction OnSceneJoinComplete { get; } = new();

    /// <summary>With the command and its place on the ground.</summary>
    public XAction<HostActionCmd, Vector2> OnHostActionCommand { get; } = new();
    public XAction<int> OnReturnCampAreaChanged { get; } = new();

    /// <summary>Where the last join puts the player.</summary>
    public Vector3 JoinPosition { get; set; }

    /// <summary>The room of the field that the player is in.</summary>
    public long FieldSerial { get; set; }

    /// <summary>The camp that the player returns to, as the server counts.</summary>
    public int ReturnCampAreaServerIndex
    {
        get => m_returnCampAreaIndex;
        set
        {
            m_returnCampAreaIndex = value;
            OnReturnCampAreaChanged.DoEach(value);
        }
    }

    public int ReturnCampAreaIndex => m_returnCampAreaIndex % SERVER_SCENEID_BASE_NUMBER;

    /// <summary>The town has a reward for the player.</summary>
    public bool IsHaveTownReward { get; set; }

    private static E_REALM SelectedRealm => SceneDataTable.SelectedRealm;

    public void GoToNextScene(int sceneID, bool partyMatch) =>
        GoToNextScene(SceneDataTable.instance.Get(sceneID), new(), partyMatch, checkSameScene: true);

    public void GoToNextScene(int sceneID, JoinSceneArgs? args) =>
        GoToNextScene(SceneDataTable.instance.Get(sceneID), args ?? new(), partyMatch: false, checkSameScene: true);

    /// <summary>Into a dungeon for the player alone; from another run of the same one, too.</summary>
    public void GoToNewRun(int sceneID, JoinSceneArgs? args = null) =>
        GoToNextScene(SceneDataTable.instance.Get(sceneID), args ?? new(), partyMatch: false, checkSameScene: false);

    public void GoToNextScene(SceneData? sceneData) => GoToNextScene(sceneData, new(), partyMatch: false, checkSameScene: true);

    /// <summary>Moves the player; he is not asked.</summary>
    /// <param name="nextSceneData">None for the first map of his realm.</param>
    /// <param name="partyMatch">He was matched: neither a fight nor the same scene keeps him.</param>
    public void GoToNextScene(SceneData? nextSceneData, JoinSceneArgs args, bool partyMatch, bool checkSameScene)
    {
        nextSceneData ??= SceneDataTable.instance.Get(SceneSequence.FirstMapOfRealm);
        if (!m_isSceneDataLoaded || nextSceneData is null)
        {
            CrashReporter.instance.LogException(new InvalidOperationException(
                $"GoToNextScene: I can't load another scene {nextSceneData?.SceneID} while loading scene {m_loadSceneID}"));
            return;
        }
        if (checkSameScene && !partyMatch && m_curSceneData?.SceneID == nextSceneData.SceneID)
        {
            args.result = JoinSceneArgs.Result.SameScene;
            return;
        }

        // Whoever left for a scene without a way in would be nowhere.
        if (FindJoin(nextSceneData, args) is not { } sendJoin)
        {
            CrashReporter.instance.Log($"no way to join scene {nextSceneData.SceneID} ({nextSceneData.Type})");
            return;
        }

        UseDefaultSound();
        if (!IsBattleServerUseScene())
            Join(nextSceneData, sendJoin);
        else if (partyMatch || !CheckPlayerBattleMode())
            LeaveHost(() => Join(nextSceneData, sendJoin));
        else
            args.result = JoinSceneArgs.Result.BattleMode;
    }

    /// <summary>Moves the player to a field, whatever he does.</summary>
    public void GoToScene(int sceneID, E_FIELD_JOIN_TYPE fieldJoinType) => LeaveHost(() =>
    {
        ClientLoading.On_SC_JoinField_Common = (result, _) => LoadOrRejoin(result, sceneID, fieldJoinType);
        ClientLoading.Send_CS_JoinField((uint)sceneID, fieldJoinType);
    });

    /// <summary>A map event sends the player on: into a dungeon by way of its entry, to a field at once.</summary>
    public void OnGoToScene(MapEventData mapEventData)
    {
        var target = mapEventData.ActionField;
        if (!SceneDataTable.instance.ContainsKey(target))
            return;

        if (IndunRuleDataTable.instance.GetItemFromPool(target) is not null)
        {
            var portal = MapObjectManager.instance.MapObjectDataFile.Get(mapEventData.AgentID);
            IndunManager.instance.Reserve_IndunInfo_OpenDungeonEnterUI(target, portal);
            PacketFlow_Indun.CS_IndunInfo(target);
        }
        else if (SceneDataTable.instance.CanEnter(target, SceneDataTable.CanEnterCondition.Quest))
        {
            GoToScene(target, E_FIELD_JOIN_TYPE.REALM);
        }
    }

    /// <summary>Another room of the field that the player is in, because this one empties.</summary>
    public void MergeToNewRoom(E_FIELD_JOIN_TYPE fieldJoinType)
    {
        if (!IsFieldScene())
            return;

        if (PartyMatchingManager.instance.IsPartyMatching)
            PartyMatchingManager.instance.RequestPartyMatchCancel(() => RejoinFieldWithoutReserve(fieldJoinType));
        else
            RejoinFieldWithoutReserve(fieldJoinType);
    }

    /// <summary>Joins the same scene again. The server sends the player off before it lets him in, so the callback is set then.</summary>
    public void RejoinFieldWithoutReserve(E_FIELD_JOIN_TYPE fieldJoinType)
    {
        UseDefaultSound();
        if (CheckPlayerBattleMode() || m_curSceneData is not { } scene)
            return;

        PacketFlow.OnLeaveFieldComplete = () =>
        {
            ClientLoading.On_SC_JoinField_Common = (result, _) =>
            {
                if (result == E_RESULT.SUCCESSED)
                    LoadScene(scene.SceneID);
                return result;
            };
            ClientLoading.ReadyFadeOut = true;
        };
        if (scene.IsTown())
            PacketFlow.Send_CS_TownJoin(scene.SceneID);
        else
            PacketFlow.Send_CS_JoinField((uint)scene.SceneID, fieldJoinType);
    }

    /// <summary>The map is closed to the player by his level, his realm or his quests.</summary>
    public bool CheckLock(SceneData? uiRefMapData)
    {
        if (uiRefMapData is null)
            return true;
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is not { } character)
            return false;
        if (uiRefMapData.LimitLevel != 0 && character.Level < uiRefMapData.LimitLevel)
            return true;

        return !uiRefMapData.IsOpenFor(SelectedRealm) || !SceneDataTable.instance.CheckMapClear(uiRefMapData);
    }

    public void OnRecvHostActionCommand(SC_HostActionCmd packet)
    {
        if (packet.result == E_RESULT.SUCCESSED)
            OnHostActionCommand.DoEach(packet.actionCmd, new(packet.actionPos.fX, packet.actionPos.fY));
    }

    public void GotoStartNearestStartPos()
    {
        var player = CharacterManager.instance.Player;
        var controller = player.Exists() ? player.Controllers?.BController : null;
        if (controller.Exists() && MapObjectManager.instance.GetNearestStartPosData(controller.Owner.Position) is { } start)
            controller.API_SetPosition(start.Position, start.Angle);
    }

    /// <summary>Does what comes next when the server has let the player go. Who has already asked for a field is on his way there.</summary>
    private static void LeaveHost(Action next)
    {
        if (ClientLoading.IsTravelling && PacketLock<CS_JoinField>.IsLock)
            return;

        PacketFlow.OnLeaveFieldComplete = () =>
        {
            ClientLoading.IsTravelling = true;
            next();
        };
        PacketFlow.Send_PN_DisconnectHost();
    }

    private static void UseDefaultSound()
    {
        if (SoundManager.instance is var sound && sound.Exists())
            sound.StartMode(SoundManager.SnapshotType.Default, SoundChangeSeconds, SoundManager.ApplyType.Force);
    }

    internal E_RESULT LoadOrRejoin(E_RESULT result, int sceneID, E_FIELD_JOIN_TYPE fieldJoinType)
    {
        if (result == E_RESULT.SUCCESSED)
            LoadScene(sceneID);
        else
            ClientLoading.ReSend_CS_JoinField(result, fieldJoinType);
        return result;
    }

    private void Join(SceneData target, Action sendJoin)
    {
        ClientLoading.On_SC_JoinField_Common = (result, _) =>
        {
            LoadOrRejoin(result, target.SceneID, E_FIELD_JOIN_TYPE.REALM);
            if (result == E_RESULT.SUCCESSED)
                checkGetDungeonUIOpeningAction(target);
            return result;
        };
        sendJoin();
    }

    /// <summary>How the server is asked to let the player into the scene; null for one that has no such way.</summary>
    private static Action? FindJoin(SceneData target, JoinSceneArgs args)
    {
        var (map, match) = ((uint)target.SceneID, PartyMatchingManager.instance);
        return target.Type switch
        {
            SceneType.Field or SceneType.GuildWar or SceneType.Field_War
                when match is { IsPartyMatching: true, PartyMatchType: PartyMatchingManager.PartyMatchTypes.Infiltration } => ClientLoading.Send_CS_InfiltrationStartForParty,
            SceneType.Field or SceneType.GuildWar or SceneType.Field_War or SceneType.RvR or SceneType.Town => () => ClientLoading.Send_CS_JoinField(map, E_FIELD_JOIN_TYPE.REALM),
            SceneType.Dungeon or SceneType.DungeonPartyRaid or SceneType.GenocideDungeon
                when IndunRuleDataTable.instance.GetItemFromPool(target.SceneID) is { } rule => () => JoinDungeon(map, EntryOf(target.Type, rule.IndunType)),
            SceneType.EternalSanctum => () => JoinDungeon(map, IndunEntryType.EternalSanctum),
            SceneType.EternalSanctum_Guild => () => JoinDungeon(map, UserDataStorage.EternalSanctumInfo.Value.is_party_mode
                ? IndunEntryType.EternalSanctum_Guild_Party
                : IndunEntryType.EternalSanctum_Guild_Solo),
            SceneType.GuildDungeon => () => ClientLoading.Send_CS_IndunJoin(map),
            SceneType.SpecialDungeon when args is JoinSceneDailyArgs daily =>
                () => ClientLoading.Send_CS_WeekDayDungeonStart(map, daily.dayOfWeek, daily.selectOfWeek, daily.UseUserCash),
            SceneType.ArenaColosseum => () => ColosseumManager.instance.EnterArena(E_ARENA_TYPE.COLOSSEUM, match.JoinKey),
            SceneType.ArenaPvp => () => ColosseumManager.instance.EnterArena(E_ARENA_TYPE.PVP, match.JoinKey),
            SceneType.BattleField => () => BattleFieldManager.instance.StartBattleSceneJoin(map),
            SceneType.SiegeWar => () => ClientLoading.Send_CS_SiegeWarJoin(target.SceneID),
            SceneType.SiegeVisitField => () => ClientLoading.Send_CS_JoinSiegeVisitField(map),
            SceneType.SiegeSkirmish => () => ClientLoading.Send_CS_JoinSiegeSkirmishField(map),
            SceneType.HolyWar => ConflictManager.instance.StartHolyWarJoin,
            SceneType.DimensionRaid when DimensionRaidManager.instance.Context is { HostIndex: { } host, JoinKey: { } key } raid =>
                () => ClientLoading.CS_DimensionRaidJoin(host, key, raid.ReconnectInvite == true),
            _ => null,
        };
    }

    private static IndunEntryType EntryOf(SceneType type, IndunTypes indunType)
    {
        if (type == SceneType.GenocideDungeon)
            return IndunEntryType.Genocide_Dungeon;
        return indunType switch
        {
            IndunTypes.Single => IndunEntryType.Single,
            IndunTypes.Party => IndunEntryType.Party,
            _ => IndunEntryType.RaidParty,
        };
    }

    private static void JoinDungeon(uint map, IndunEntryType entry)
    {
        IndunManager.instance.LastEntryType = entry;
        ClientLoading.Send_CS_IndunJoin(map);
    }
}
