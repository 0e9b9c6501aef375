/*
 * Gives the party and squad lists methods that return without doing anything, and PartyManager the
 * squad flags and party events they can be used with.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_PartyList : UIBase
{
    public void UpdatePartyMemberList() { }

    public void OnClickPartyMenuButton() { }
}

[PlainTemplate(false)]
public partial class UI_SquadList : UIBase
{
    public void UpdateSquadMemberList() { }

    public void UpdateSquadUI() { }
}

public partial class PartyManager
{
    /// <summary>
    /// Worked out from PlayerSquad at each read, so the two cannot disagree.
    /// </summary>
    public bool HasPlayerSquad => PlayerSquad is not null;
    public bool IsAutoViewSquadType => false;
    public XAction<Party> OnPlayerJoinParty { get; } = new();
    public XAction<Party> OnUpdatePlayerParty { get; } = new();
    /// <summary>
    /// The party may be null here, unlike in the other two events.
    /// </summary>
    public XAction<Party?> OnPlayerLeaveParty { get; } = new();
}
