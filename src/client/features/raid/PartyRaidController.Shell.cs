public partial class PartyRaidController
{
    public ReviveInformation ReviveInfo { get; } = new();
}
