public partial class GuildDungeonController
{
    public ReviveInformation ReviveInfo { get; } = new();
}
