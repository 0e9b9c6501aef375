/// <summary>Runs the wars of the guilds.</summary>
public partial class GuildWarManager : Singleton<GuildWarManager>
{
    public GuildWarMatchupState CurrentGuildWarStateType { get; private set; }

    public void Clear() { }

    public void ExitGuildWar(bool openPage) { }
}
