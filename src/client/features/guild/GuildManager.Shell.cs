public partial class GuildManager : SingletonBehaviour<GuildManager>
{
    public void ClearGuildInfo() { }

    public void SetShowGuildShareMaterialPopup(bool show) { }
}
