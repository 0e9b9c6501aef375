public partial class GuildWarManager
{
    /// <summary>The page of the guild opens on its war.</summary>
    public bool OpenGuildWarPage { get; set; }
}
