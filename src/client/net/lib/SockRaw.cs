using System.Net;
using System.Net.Sockets;

namespace BNLib;

/// <summary>A TCP socket that closes without lingering and never complains about it.</summary>
public sealed class SockRaw
{
    private Socket? _sock;

    public SockRaw()
    {
    }

    public SockRaw(Socket sock) => _sock = Prompt(sock);

    public Socket? Sock => _sock;

    public bool IsConnect => _sock is { Connected: true };

    public bool CreateSocket(AddressFamily addresFamily)
    {
        if (_sock is not null)
            return false;
        _sock = Prompt(new Socket(addresFamily, SocketType.Stream, ProtocolType.Tcp));
        return true;
    }

    /// <summary>Closes at once; what was not sent yet is lost.</summary>
    public void CloseSocket()
    {
        if (Interlocked.Exchange(ref _sock, null) is not { } sock)
            return;
        try
        {
            sock.LingerState = new LingerOption(true, 0);
            if (sock.Connected)
                sock.Shutdown(SocketShutdown.Both);
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            // The other side was faster.
        }
        sock.Dispose();
    }

    /// <summary>Messages are small and somebody waits for each; none is held back to travel with the next.</summary>
    private static Socket Prompt(Socket sock)
    {
        sock.NoDelay = true;
        return sock;
    }
}

/// <summary>
/// One kind of operation on one socket, begun again and again without allocating. However fast it ends, it ends on a
/// worker thread and never inside the call that began it.
/// </summary>
public sealed class SockCallback(SockRaw sock, Action<SockCallback> completed)
    : SocketAsyncEventArgs(true), IThreadPoolWorkItem
{
    public SockRaw Sock => sock;

    public void Receive(byte[] buffer, int offset, int count)
    {
        SetBuffer(buffer, offset, count);
        Begin(Open.ReceiveAsync(this));
    }

    public void Send(byte[] buffer, int count)
    {
        SetBuffer(buffer, 0, count);
        Begin(Open.SendAsync(this));
    }

    public void Connect(EndPoint server)
    {
        RemoteEndPoint = server;
        Begin(Open.ConnectAsync(this));
    }

    public void Accept()
    {
        AcceptSocket = null;
        Begin(Open.AcceptAsync(this));
    }

    void IThreadPoolWorkItem.Execute() => completed(this);

    protected override void OnCompleted(SocketAsyncEventArgs e) => completed(this);

    private Socket Open => sock.Sock ?? throw new ObjectDisposedException(nameof(Socket));

    private void Begin(bool isPending)
    {
        if (!isPending)
            ThreadPool.UnsafeQueueUserWorkItem(this, preferLocal: false);
    }
}
