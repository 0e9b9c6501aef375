public partial class PartyManager
{
    public XAction OnHasPlayerSquadChanged { get; } = new();

    public bool CanShowPlayerSquadList => false;

    public bool IsPlayerSquadMember(LivingObject actor) => false;

    public void UpdateSquadInfo(LivingObject actor) { }

    public SquadInfo? PlayerSquad => null;

    public void ClearSimplePartyList() { }
}
