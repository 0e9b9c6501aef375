using Engine;

/// <summary>Cheats out, replies in. Only a client that was started with "--developer" does either.</summary>
public static class PacketFlow_Cheat
{
    public static void Send_CS_Cheat(E_CHEAT_TYPE type, string cmd)
    {
        if (ClientSettings.Current.IsDeveloper && NetworkManager.instance is var network && network.Exists())
            network.SendToGameServer(new CS_Cheat { cheatType = type, cmd = cmd });
    }

    public static void Recv_SC_Cheat(SC_Cheat packet)
    {
        if (ClientSettings.Current.IsDeveloper && CheatManager.instance is var cheats && cheats.Exists())
            cheats.OnRecv(packet);
    }
}
