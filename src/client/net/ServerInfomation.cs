/// <summary>A game server to go to.</summary>
public readonly record struct ServerInfomation(string IP, ushort Port, string ConnectPass)
{
    public static readonly ServerInfomation Empty;

    public bool IsReady => Port != 0 && !string.IsNullOrEmpty(IP);
}
