public partial class GuildManager
{
    /// <summary>Whether offers of material to members are shown.</summary>
    public void SetShowGuildShareMaterialPopup(bool show) { }
}
