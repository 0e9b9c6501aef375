/*
 * Answers the questions the client asks about the player's party and squad as if there were
 * neither: the flags are false and the lookups null. Only PlayerSquadType reads live data, from
 * the player character. The events can be subscribed to, but nothing here raises them.
 */
using Engine;

public partial class PartyManager : SingletonBehaviour<PartyManager>
{
    public string GetPartyMatchButtonText() => "";

    public bool HasPlayerParty => false;
    public bool HasMatchingTypeSquad => false;
    /// <summary>
    /// Falls back to NONE while there is no player character, so it can be read before one exists.
    /// </summary>
    public E_SQUAD_TYPE PlayerSquadType => CharacterManager.instance.Player is var player && player.Exists() ? player.SquadType : E_SQUAD_TYPE.NONE;

    public void ClearAllSquadInfo() { }

    /// <summary>
    /// Runs okAction at once without asking, whatever the reason, so callers go straight on.
    /// </summary>
    public void AskPartyCancel(PartyCancelReason reason, Action okAction) => okAction();

    public XAction OnHasPlayerSquadChanged { get; } = new();

    public bool CanShowPlayerSquadList => false;

    public bool IsPlayerSquadMember(LivingObject actor) => false;

    public void UpdateSquadInfo(LivingObject actor) { }

    /// <summary>
    /// Always null, which makes HasPlayerSquad false.
    /// </summary>
    public Squad? PlayerSquad => null;

    public void ClearSimplePartyList() { }

    public XAction<Squad> OnPlayerJoinSquad { get; } = new();

    public XAction<Squad> OnPlayerLeaveSquad { get; } = new();

    public Squad? GetSquad(CharacterObject character) => null;

    public XAction<Squad?> OnUpdatePlayerSquad { get; } = new();

    /// <summary>
    /// Shows the not-ready notice and sends no invitation.
    /// </summary>
    public void RequestInvite(CharacterObjectData characterData) => ContentLimitManager.ShowNotReady();

    public Party? PlayerParty => null;
}

/// <summary>
/// Starts at 1, so the default value 0 is none of the named reasons.
/// </summary>
public enum PartyCancelReason
{
    OtherContentsStart = 1,
    DungeonExitButton = 2,
    EnterLobby = 3,
    DungeonPartyRaidExitButton = 4,
    EternalSanctumGuildExit = 5,
    GuildDungeonExitButton = 6,
    EnterChacterChange = 7,
}
