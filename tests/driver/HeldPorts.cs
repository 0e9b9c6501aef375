using System.Net;
using System.Net.Sockets;
using Server;

namespace Tests;

/// <summary>Keeps the ports of a stopped server from other tests. Nobody listens there, so the next server can still have them.</summary>
internal sealed class HeldPorts : IDisposable
{
    private readonly Socket[] sockets;

    public HeldPorts(ServerSettings server) => sockets = [.. ((int[])[server.WebPort, server.LoginPort, server.GamePort]).Select(Hold)];

    public void Dispose() => System.Array.ForEach(sockets, static socket => socket.Dispose());

    private static Socket Hold(int port)
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        socket.Bind(new IPEndPoint(IPAddress.Loopback, port));
        return socket;
    }
}
