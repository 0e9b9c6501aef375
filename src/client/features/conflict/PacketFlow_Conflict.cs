/*
 * Sends the client's conflict requests and hands what the server says to the code that keeps or
 * shows it. A list request takes a packet lock; its reply frees the lock, stamps the time that
 * holds back the next unforced request, and updates the stored conflict info. Notices, results and
 * play events go on to ConflictManager, while commands go to the radar and turret buffs become
 * effects on the ground.
 */
using System.Numerics;
using BNLib;
using Engine;

/// <summary>Requests about the realms' conflicts, and what the server says of them.</summary>
public static partial class PacketFlow_Conflict
{
    private const float SecondsBetweenLists = 10;

    /// <summary>When the last list arrived.</summary>
    public static float Send_CS_ConflictFieldListTime { get; private set; } = float.NegativeInfinity;

    /// <param name="isForceSend">Also when the last list is still new.</param>
    public static void Send_CS_ConflictFieldList(bool isForceSend)
    {
        // Unforced, a request is dropped while another is under way or within 10 seconds of the
        // last reply: after a reply at 100, one at 105 is dropped and one at 110 goes out. The
        // starting time of negative infinity lets the first one through.
        if (!isForceSend && (PacketLock<CS_ConflictFieldList>.IsLock || Clock.Time - Send_CS_ConflictFieldListTime < SecondsBetweenLists))
            return;

        PacketLock<CS_ConflictFieldList>.Lock(useScreenLock: true);
        NetworkManager.instance.SendToGameServerHostLoadComplete(new CS_ConflictFieldList());
    }

    public static void Send_CS_ConflictFuncActionCmd(HostActionCmd command, Vector2 requestPosition)
    {
        if (CharacterManager.instance.Player.Exists())
            NetworkManager.instance.SendToGameServer(new CS_ConflictFuncActionCmd { actionCmd = command, actionPos = new(requestPosition.X, requestPosition.Y, 0) });
    }

    public static void Recv_SC_ConflictFieldList(SC_ConflictFieldList reply)
    {
        PacketLock<CS_ConflictFieldList>.Unlock();
        Send_CS_ConflictFieldListTime = Clock.Time;
        UserDataStorage.ConflictInfo.Value.OnRecv(reply);
        // Comes after OnRecv, so that whoever is notified reads the new list.
        UserDataStorage.ConflictInfo.NotifyValueChange(ParameterType.None);
    }

    public static void Recv_SC_ConflictFieldNoti(SC_ConflictFieldNoti notice) => ConflictManager.instance.OnRecvFromServer(notice);

    public static void Recv_SC_ConflictFieldJoinResult(SC_ConflictFieldJoinResult notice) => ConflictManager.instance.OnRecvFromServer(notice);

    public static void Recv_SC_ConflictFieldResult(SC_ConflictFieldResult notice)
    {
        // Rewards go to the inventory only on success, but the manager hears of the result either
        // way.
        if (notice.rewardResult == E_RESULT.SUCCESSED)
            PacketFlow.UpdateRewardInvenResult(notice.rewards);
        ConflictManager.instance.OnRecvFromServer(notice);
    }

    public static void Recv_SC_ConflictFuncActionCmdResponse(SC_ConflictFuncActionCmd notice)
    {
        if (PacketFlow.TryGetScreen<Brask.UI.BattleRadar.UI_ConflictRadar>(out var radar) && radar.Owner.Active)
            radar.ShowCommandFromServer(notice.actionCmd, new(notice.actionPos.fX, notice.actionPos.fY));
    }

    /// <summary>Nothing to do: the revival itself is told as any other.</summary>
    public static void Recv_SC_ConflictFieldPrepareResurrection(SC_ConflictFieldPrepareResurrection notice) { }

    public static void Recv_SC_ConflictFieldPrepareMapNpcBuff(SC_ConflictFieldPrepareMapNpcBuff notice)
    {
        // Without a current conflict there is no row to name the turrets.
        if (ConflictManager.instance.CurrentConflictData is not { } row)
            return;
        LightGround(row.TarskTurret, "FX_ConflictTurret_Tarsk_Ground");
        LightGround(row.HollinTurret, "FX_ConflictTurret_Hollin_Ground");
    }

    public static void Recv_SC_ConflictPlayEvent(SC_ConflictPlayEvent notice) => ConflictManager.instance.OnConflictPlayEvent(notice);

    private static void LightGround(uint turret, string effect)
    {
        // A turret of 0 means the row has none on that side. One whose monster is not found is
        // passed over, and the other side's is still tried.
        if (turret != 0 && MonsterManager.instance.Exists() && EffectManager.instance.Exists()
            && MonsterManager.instance.GetMonsterByFieldObjectID(turret) is var monster && monster.Exists())
        {
            EffectManager.instance.CreateEffectWithDelay(
                effect, monster, monster.Owner, Vector3.Zero, Vector3.One, Vector3.Zero, 0, 0, CreateOptions.None, EffectDisplayLevels.High, LOAD_PRIORITY.IMMEDIATELY);
        }
    }
}
