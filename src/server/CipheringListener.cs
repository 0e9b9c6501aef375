using BNLib;

namespace Server;

/// <summary>Gives every connection a cipher of its own, and can hang up on all of them.</summary>
internal sealed class CipheringListener<T> : Listener<T> where T : Session, new()
{
    private readonly List<T> sessions = [];

    public void StopAndHangUp()
    {
        Stop();
        lock (sessions)
            sessions.ForEach(session => session.Close());
    }

    protected override T CreateNewSession(SockRaw newSock)
    {
        var session = base.CreateNewSession(newSock);
        session.Cipher = new NewXorEncryption();
        lock (sessions)
        {
            sessions.RemoveAll(earlier => !earlier.IsConnect());
            sessions.Add(session);
        }
        return session;
    }
}
