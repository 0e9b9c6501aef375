public partial class GuildManager : SingletonBehaviour<GuildManager>
{
    public void ClearGuildInfo() { }

    public void SetShowGuildShareMaterialPopup(bool show) { }

    /// <summary>
    /// Created once with its manager and never replaced, so handlers stay until they are removed.
    /// </summary>
    public XAction<E_GUILD_JOIN_TYPE> OnGuildJoinRequest { get; } = new();

    public XAction OnGuildWarReward { get; } = new();
}
