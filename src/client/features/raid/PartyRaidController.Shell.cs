public partial class PartyRaidController
{
    public FIELD_STATE FieldState { get; private set; }

    public ReviveInformation ReviveInfo { get; } = new();

    public void ShowCamButton(bool visible) { }

    public IndunRulePartyRaidData? DataSource => null;

    public bool IsRaidStarted => false;
}
