/// <summary>The names of the game's servers.</summary>
public sealed class DomainManager : Singleton<DomainManager>
{
    public void Recv_SC_DomainGroupNotify(SC_DomainGroupNotify notice) { }
}
