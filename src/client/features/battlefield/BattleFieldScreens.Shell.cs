/*
 * Declares three battlefield UI classes over UIBase; the party one takes members and invites
 * together in Init.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_BattleField_Shortcut : UIBase;

[PlainTemplate(false)]
public partial class UI_BattleField_OpenAlarm : UIBase;

[PlainTemplate(false)]
public partial class UI_BattleField_PartyInvite : UIBase
{
    public void Init(List<PartyPlayMember> partyPlayMembers, List<PartyPlayInvite> partyPlayRequests) { }
}
