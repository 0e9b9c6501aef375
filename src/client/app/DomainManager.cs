/// <summary>The names of the game's servers.</summary>
public sealed class DomainManager : Singleton<DomainManager>
{
    public void Recv_SC_DomainGroupNotify(SC_DomainGroupNotify notice) { }

    /// <summary>Only players of one server can visit each other.</summary>
    /// <param name="number">Of a character.</param>
    public bool IsUserSameServerAsPlayer(long number) => true;
}
