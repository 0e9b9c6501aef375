/*
 * Sends the request to enter a map and then sets ReadyFadeOut, the flag that StopLoading takes
 * back when a join is given up. Most senders hand their arguments straight to the packet flow of
 * their kind of host. Send_CS_JoinField alone picks the kind from the scene, with JoinArena for
 * the arenas. ForgetMoves is the counterpart for a lost connection: it releases what still waits
 * for a reply.
 */
using Engine;

// The requests to join, one for each kind of host. Each leaves a black screen behind the loading screen.
public sealed partial class ClientLoading
{
    /// <summary>Joins an arena, a town or a field, whichever the scene is.</summary>
    public static void Send_CS_JoinField(uint sceneID, E_FIELD_JOIN_TYPE fieldJoinType)
    {
        // Null without a manager or a running mode; the comparison below is then false and the
        // scene is taken for a town or a field.
        var arena = ColosseumManager.instance.Exists() ? ColosseumManager.instance.CurrentModeController : null;
        // The arena is asked first, so its map never reaches the town check. With sceneID 7 and a
        // MapIndex of 7 the arena is joined; with no rule data, null == 7 is false and
        // IsTownScene(7) decides.
        if (arena?.RuleData?.MapIndex == (int)sceneID)
            JoinArena(arena.ArenaType);
        else if (SceneManager.instance.IsTownScene((int)sceneID))
            PacketFlow.Send_CS_TownJoin((int)sceneID);
        else
            PacketFlow.Send_CS_JoinField(sceneID, fieldJoinType);

        ReadyFadeOut = true;
    }

    /// <summary>Joins the field where another player is.</summary>
    public static void Send_CS_JoinFieldFollow(long destUserNumber, long destCharacterNumber, E_FIELD_JOIN_TYPE fieldJoinType)
    {
        PacketFlow.Send_CS_JoinFieldFollow(destUserNumber, destCharacterNumber, fieldJoinType);
        ReadyFadeOut = true;
    }

    /// <summary>Joins the town where another player is.</summary>
    public static void Send_CS_TownJoinFollow(long destUserNumber, long destCharacterNumber, E_FIELD_JOIN_TYPE fieldJoinType)
    {
        PacketFlow.Send_CS_TownJoinFollow(destUserNumber, destCharacterNumber, fieldJoinType);
        ReadyFadeOut = true;
    }

    /// <summary>
    /// The key, match type and map come from the party matching manager, so they must still be
    /// there when this is called: StandInTown clears them. Without a selected character no request
    /// goes out.
    /// </summary>
    public static void Send_CS_InfiltrationStartForParty()
    {
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is { } character)
        {
            var match = PartyMatchingManager.instance;
            PacketFlow_Infiltration.Send_CS_InfiltrationStartForParty(
                character.CharacterNumber, match.JoinKey, match.ServerMatchType, match.MatchingMapIndex);
        }
        ReadyFadeOut = true;
    }

    /// <summary>
    /// Joins by the key of a match; JoinArena sends the variant that needs none.
    /// </summary>
    public static void Send_CS_ArenaPvpJoinMatch(long joinKey)
    {
        PacketFlow_ArenaPvp.Send_CS_ArenaPvpJoinMatch(joinKey);
        ReadyFadeOut = true;
    }

    public static void Send_CS_ArenaColosseumJoinMatch(long joinKey)
    {
        PacketFlow_ArenaColosseum.Send_CS_ArenaColosseumJoinMatch(joinKey);
        ReadyFadeOut = true;
    }

    public static void Send_CS_IndunJoin(uint dwMapIndex)
    {
        PacketFlow_Indun.Send_CS_IndunJoin(dwMapIndex);
        ReadyFadeOut = true;
    }

    public static void Send_CS_WeekDayDungeonStart(uint dwMapIndex, byte dayOfWeek, byte selectOfWeek, int userCash)
    {
        PacketFlow_SpecialDungeon.Send_CS_WeekDayDungeonStart(dwMapIndex, dayOfWeek, selectOfWeek, userCash);
        ReadyFadeOut = true;
    }

    public static void Send_CS_SiegeWarJoin(int dwMapIndex)
    {
        PacketFlow_Siege.Send_CS_SiegeWarJoinCheat(dwMapIndex);
        ReadyFadeOut = true;
    }

    public static void Send_CS_JoinSiegeVisitField(uint dwMapIndex)
    {
        PacketFlow_Siege.Send_CS_JoinSiegeVisitField(dwMapIndex);
        ReadyFadeOut = true;
    }

    public static void Send_CS_JoinSiegeSkirmishField(uint dwMapIndex)
    {
        PacketFlow_SiegeSkirmish.Send_CS_SiegeSkirmishJoin(dwMapIndex);
        ReadyFadeOut = true;
    }

    public static void CS_DimensionRaidJoin(uint hostIndex, long joinKey, bool isReconnect)
    {
        PacketFlow_DimensionRaid.CS_DimensionRaidJoin(hostIndex, joinKey, isReconnect);
        ReadyFadeOut = true;
    }

    /// <summary>A move that was asked for on a lost line gets no reply, and must not hold up the next one.</summary>
    private static void ForgetMoves()
    {
        // Cleared first, so that callbacks raised below already find the player not travelling.
        IsTravelling = false;
        // Answers those who wait for the change of server with FAILED, as no reply will come to do
        // so.
        PacketFlow.RaiseOnce(ref PacketFlow_Connection.OnRecvChangeServer, E_RESULT.FAILED);
        // The screen lock is the sign that a channel move is pending; without it there is none to
        // forget.
        if (UI_ScreenLock.IsLock(ScreenLockKeys.WAIT_CHANGE_CHANNEL))
            PacketFlow.ForgetChannelMove();
    }

    /// <summary>
    /// Only these two types have a request without a match; for another type nothing is sent.
    /// </summary>
    private static void JoinArena(E_ARENA_TYPE type)
    {
        if (type == E_ARENA_TYPE.PVP)
            PacketFlow_ArenaPvp.Send_CS_ArenaPvpJoinNoMatch();
        else if (type == E_ARENA_TYPE.COLOSSEUM)
            PacketFlow_ArenaColosseum.Send_CS_ArenaColosseumJoinNoMatch();
    }
}
