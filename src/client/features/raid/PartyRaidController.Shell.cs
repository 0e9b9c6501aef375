public partial class PartyRaidController
{
    public FIELD_STATE FieldState { get; private set; }

    public ReviveInformation ReviveInfo { get; } = new();

    public void ShowCamButton(bool visible) { }

    public IndunRulePartyRaidData? DataSource => null;

    public bool IsStarted => false;

    public ResultInformation ResultInfo { get; } = new();

    public void UpdateFieldState(FIELD_STATE state, float remainSec) { }

    public void ClearPartyRaidMemberList() { }

    public void ReleaseTickEvent() { }

    public partial class ResultInformation
    {
        public void Clear() { }
    }
}
