/// <summary>Runs the sieges.</summary>
public partial class SiegeManager : Singleton<SiegeManager>
{
    public void Clear() { }

    public void ExitSiege(bool openPage) { }
}
