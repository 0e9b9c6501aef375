/*
 * Carries area and zone crossings, bot movement and area ownership between the client and the game
 * server. Outgoing reports pass through ReportToHost. Region numbers differ on the two sides:
 * ToRegionIndex converts on the way out, and FindArea converts back and looks up the Area.
 * Incoming crossings feed AreaEntrance, the same place that the local triggers report to.
 */
using System.Numerics;
using Engine;

// Who is in which area or zone, and whose the areas are. Reports are dropped until the host has let the player in.
public static partial class PacketFlow
{
    /// <summary>Reports that a character crossed the border of an area or zone of the current map.</summary>
    public static void Send_CS_CharacterRegion(long characterNumber, E_REGION_TYPE regionType, int clientRegionIndex, E_REGION_ACTION regionAction) =>
        ReportToHost(new CS_CharacterRegion
        {
            charNo = characterNumber,
            regionType = regionType,
            regionIndex = ToRegionIndex(clientRegionIndex),
            regionAction = regionAction,
        });

    public static void Send_CS_BotRegion(
        long ownerCharacterNumber, uint botActorId, E_REGION_TYPE regionType, int clientRegionIndex, E_REGION_ACTION regionAction) =>
        ReportToHost(new CS_BotRegion
        {
            ownerCharNo = ownerCharacterNumber,
            botActorId = botActorId,
            regionType = regionType,
            regionIndex = ToRegionIndex(clientRegionIndex),
            regionAction = regionAction,
        });

    public static void CS_BotMove(uint actorId, Vector3 currentPos, Vector3 currentAngle, Vector3 targetPos) => ReportToHost(new CS_BotMove
    {
        actorId = actorId,
        currentPos = currentPos.ToPos3D(),
        currentDirection = currentAngle.ToPos3D(),
        targetPos = targetPos.ToPos3D(),
    });

    public static void Recv_SC_CharacterRegion(SC_CharacterRegion notice)
    {
        var character = CharacterManager.instance.GetCharacterObject(notice.charNo);
        var area = FindArea((int)notice.regionIndex);
        // The player's own crossings come from the local triggers through AreaCollider, so the
        // server's word is taken for other characters alone, and just for areas, not zones.
        if (notice.regionType != E_REGION_TYPE.AREA || !area.Exists() || !character.Exists() || character.IsPlayer())
            return;

        // For others, OnEnterArea first forgets the previous area, so a missed EXIT does no
        // lasting harm.
        if (notice.regionAction == E_REGION_ACTION.ENTER)
            AreaManager.instance.AreaEntrance.OnEnterArea(area, character);
        else if (notice.regionAction == E_REGION_ACTION.EXIT)
            AreaManager.instance.AreaEntrance.OnExitArea(area, character);
    }

    /// <summary>No client needs to know where the bots of others are.</summary>
    public static void Recv_SC_BotRegion(SC_BotRegion notice) { }

    public static void SC_BotMove(SC_BotMove notice)
    {
        var actor = ActorManager.instance.Get(notice.actorId);
        // The coordinates are checked for being finite before they are converted and passed on,
        // and an actor that is not driven by a BotController is left alone.
        if (PacketFlow_Actor.AreFinite(notice.currentPos, notice.targetPos) && actor.Exists() && actor.Controllers.BController is BotController bot)
            bot.SetMoveToFromServer(notice.currentPos.ToVector3(), notice.targetPos.ToVector3(), 0);
    }

    public static void Recv_SC_AreaStates(SC_AreaStates notice)
    {
        // A state for an area that is not loaded is skipped, and the rest still apply.
        foreach (var state in notice.states)
        {
            if (FindArea(state.index) is var area && area.Exists())
                area.OnRecvAreaState(state);
        }

        // Comes after all states are stored, because which of several overlapping areas counts
        // depends on their states.
        foreach (var character in CharacterManager.instance.CharacterList)
        {
            if (!character.Exists())
                continue;
            // Forced, since a new state matters even if the character's area keeps its id; one who
            // stands in no area is told -1.
            AreaManager.instance.AreaEntrance.UpdateCurrentArea(character, showEnterAreaUI: true, forceUpdate: true);
            character.Controllers.BattleStateController.RefreshBattleState(false);
        }
    }

    public static void Recv_SC_ReturnCampChangeArea(SC_ReturnCampChangeArea notice)
    {
        if (!notice.isNewReturnCamp)
            return;

        // Kept as the server's index, without the conversion that FindArea makes.
        SceneManager.instance.ReturnCampAreaServerIndex = (int)notice.returnCampAreaIndex;
        if (TryGetScreen<UI_Alarm_Message>(out var alarms))
            alarms.AddMessage(TextDataTable.instance.GetText(TextEnum.MESSAGE_PacketFlow_03), true);
    }

    private static Area? FindArea(int regionIndex) => AreaManager.instance.GetArea(MapObjectManager.ToMapObjectID(regionIndex));

    /// <summary>
    /// The conversion uses the scene loaded at this moment, so an id from another map must not be
    /// passed in.
    /// </summary>
    private static uint ToRegionIndex(int id) => (uint)MapObjectManager.ToFieldObjectIndex(id, SceneManager.instance.GetLoadSceneID());

    private static void ReportToHost(Packet report)
    {
        // A report made too early is not queued, and the caller is not told.
        if (ClientLoading.isHostLoadComplete)
            NetworkManager.instance.SendToGameServer(report);
    }
}
