/// <summary>Runs the wars of the guilds.</summary>
public partial class GuildWarManager : Singleton<GuildWarManager>
{
    public GuildWarMatchupState CurrentGuildWarStateType { get; private set; }

    /// <summary>The page of the guild opens on its war.</summary>
    public bool OpenGuildWarPage { get; set; }

    public void Clear() { }

    public void ExitGuildWar(bool openPage) { }
}
