/*
 * Declares the views around skirmish matching: two popups, for entering and for an invitation, and
 * a waiting view. The invitation gets its countdown, message and packet through separate calls;
 * the waiting view accepts a notice or a result through SetData.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_SiegeSkirmish_Enter : UIPopup;

[PlainTemplate(false)]
public partial class UI_SiegeSkirmish_Invite : UIPopup
{
    public void SetAutoCountDown(float seconds) { }

    public void SetMessage(string message) { }

    public void SetInviteManualMatch(SC_InviteManualMatch invitation) { }
}

[PlainTemplate(false)]
public partial class UI_SiegeSkirmish_Waiting : UIBase
{
    public void SetData(SC_MatchingNotify notice) { }

    public void SetData(SC_MatchResult result) { }
}
