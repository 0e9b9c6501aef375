public partial class GuildDungeonController
{
    public ReviveInformation ReviveInfo { get; } = new();

    public void ShowCamButton(bool visible) { }

    /// <summary>
    /// Null at every read, so callers must check.
    /// </summary>
    public GuildDungeonRuleData? DataSource => null;
}
