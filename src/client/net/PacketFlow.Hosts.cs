using System.Numerics;
using Brask.UI.BattleRadar;
using Engine;

// The host is the server's copy of a field that the player is on; to the player it is a channel.
public static partial class PacketFlow
{
    /// <summary>The server wants to close this host.</summary>
    public static void Recv_SC_NotifyMoveHost(SC_NotifyMoveHost notice)
    {
        if (notice.result != E_RESULT.REASON_MOVE_HOST_FEW_PLAYER ||
            SceneManager.instance.IsInfiltration || PartyMatchingManager.instance.IsPartyMatching ||
            FieldManager.instance.CurrentFieldBossOpen is { IsAlarm: true } or { IsOpen: true })
        {
            return;
        }

        var popup = UIManager.instance.GetOrNew<UI_ChannelMove_Popup>();
        if (!popup.Exists())
            return;
        UserDataStorage.ChannelInfo.Value.SetRequestChannelMoveTime();
        popup.Initialize(alarm: false);
    }

    /// <summary>Asks for the channel of a field that another player is on. Who asks while an answer is awaited is not heard.</summary>
    public static void Send_CS_FieldHostChannelInfo(long fieldSn, Action<SC_FieldHostChannelInfo> then)
    {
        if (LockAndNewPacket<CS_FieldHostChannelInfo>() is not { } request)
            return;

        // An earlier question may have found no answer: this one is not for whoever asked it.
        OnSCFieldHostChannelInfo = then;
        request.fieldSn = fieldSn;
        NetworkManager.instance.SendToGameServer(request);
    }

    public static void Recv_SC_FieldHostChannelInfo(SC_FieldHostChannelInfo reply)
    {
        PacketLock<CS_FieldHostChannelInfo>.Unlock();
        RaiseOnce(ref OnSCFieldHostChannelInfo, reply);
    }

    /// <summary>Pings a place on the radars of the squad.</summary>
    /// <param name="requestPosition">X and Z in the world.</param>
    public static void Send_CS_HostActionCmd(HostActionCmd command, Vector2 requestPosition)
    {
        if (!CharacterManager.instance.Player.Exists())
            return;
        NetworkManager.instance.SendToGameServer(new CS_HostActionCmd
        {
            actionCmd = command,
            actionPos = new(requestPosition.X, requestPosition.Y, 0),
        });
    }

    public static void Recv_SC_HostActionCmdResponse(SC_HostActionCmd notice)
    {
        var radar = GetRadar();
        if (radar.Exists() && radar.IsLive)
            radar.ShowCommandFromServer(notice.actionCmd, new(notice.actionPos.fX, notice.actionPos.fY));
        SceneManager.instance.OnRecvHostActionCommand(notice);
    }

    private static UI_BattleRadar? GetRadar() => SceneManager.instance.CurrentScene?.Type switch
    {
        SceneData.SceneType.Field => Loaded<UI_ConflictRadar>(),
        SceneData.SceneType.GuildWar => Loaded<UI_GuildWarRadar>(),
        SceneData.SceneType.SiegeWar => Loaded<UI_SiegeRadar>(),
        SceneData.SceneType.SiegeSkirmish => Loaded<UI_SiegeSkirmish_Radar>(),
        SceneData.SceneType.HolyWar => Loaded<UI_ConflictRadar_HolyWar>(),
        _ => null,
    };

    private static UI_BattleRadar? Loaded<T>() where T : UI_BattleRadar => TryGetScreen<T>(out var radar) ? radar : null;
}
