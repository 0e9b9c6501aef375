/// <summary>The player's guild and what happens in it.</summary>
public partial class GuildManager : SingletonBehaviour<GuildManager>
{
    public void ClearGuildInfo() { }

    /// <summary>Whether offers of material to members are shown.</summary>
    public void SetShowGuildShareMaterialPopup(bool show) { }
}
