/*
 * Declares the waiting-line and party-invite UI classes; SetData is overloaded by message, so the
 * argument's static type picks the stage to show.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_BattleField_WaitingLines : UIBase
{
    public void SetData(SC_MatchingNotify notice) { }

    public void SetData(SC_MatchResult result) { }

    public void SetData(SC_HolyWarMatchingStart notice) { }

    public void SetData(SC_HolyWarInvite invitation) { }
}

[PlainTemplate(false)]
public partial class UI_BattleField_PartyInvite : UIBase
{
    public void Init(List<PartyPlayMember> partyPlayMembers, List<PartyPlayInvite> partyPlayRequests) { }
}
