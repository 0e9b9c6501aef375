/// <summary>The player's party and squad.</summary>
public partial class PartyManager : SingletonBehaviour<PartyManager>
{
    public bool HasPlayerParty => false;
    public bool HasMatchingTypeSquad => false;
    public E_SQUAD_TYPE PlayerSquadType => E_SQUAD_TYPE.NONE;

    public void ClearAllSquadInfo() { }

    /// <summary>Asks whether to leave the party, and then goes on.</summary>
    public void AskPartyCancel(PartyCancelReason reason, Action okAction) => okAction();
}

/// <summary>What the player leaves his party for.</summary>
public enum PartyCancelReason
{
    DungeonExitButton = 2,
    EnterLobby = 3,
    DungeonPartyRaidExitButton = 4,
    EternalSanctumGuildExit = 5,
    GuildDungeonExitButton = 6,
    EnterChacterChange = 7,
}
