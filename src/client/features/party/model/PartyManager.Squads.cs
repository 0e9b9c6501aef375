/*
 * Keeps track of which squad each actor belongs to. Three dictionaries lead to the same Squad
 * objects by actor, squad key and character number, and JoinActorToSquad and LeaveActorFromSquad
 * keep them together. UpdateSquadInfo compares an actor's key with his present squad and calls
 * these two as needed; the removal events of actors and characters also end in leaving.
 * PlayerSquad follows the player's own character, raises the events for the screens and decides
 * whether conflict messages concern him.
 */
using System.Numerics;
using Engine;
using static E_SQUAD_TYPE;

// The squads that the actors of the scene form. They end with the scene.
public sealed partial class PartyManager
{
    /// <summary>
    /// Effects are started only for actors nearer to the player than this.
    /// </summary>
    private const float Member_Change_Effect_Distance = 50;
    private const string Member_Change_Effect = "FX_Charshowup";
    private const float ConflictAreaOutSeconds = 5;

    private readonly Dictionary<uint, Squad> m_SquadDicByActorID = [];
    /// <summary>
    /// The character dictionary covers only actors that are a CharacterObject; others are found by
    /// actor ID alone.
    /// </summary>
    private readonly Dictionary<long, Squad> m_SquadDicBySquadKey = [], m_SquadDicByCharacterNumber = [];

    /// <summary>
    /// The event comes after the new value is stored, so listeners read the new squad. Setting the
    /// same squad again is silent. A change of squads through UpdateSquadInfo leaves the old one
    /// first, so listeners hear of null and then of the new squad.
    /// </summary>
    public Squad? PlayerSquad
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            OnHasPlayerSquadChanged.DoEach();
        }
    }

    public E_SQUAD_TYPE PlayerSquadType => PlayerSquad?.SquadType ?? NONE;
    public bool HasPlayerSquad => PlayerSquad is not null;
    /// <summary>
    /// The range relies on the order of the E_SQUAD_TYPE values: one inserted between its two ends
    /// would count as matching.
    /// </summary>
    public bool HasMatchingTypeSquad => PlayerSquadType is (>= DUNGEON_SUQAD and <= GUILD_DUNGEON_SUQAD) or CONFLICT_SUQAD or GUILDWAR_SUQAD;
    /// <summary>
    /// False without a squad and for a player alone in his; true from two actors on.
    /// </summary>
    public bool CanShowPlayerSquadList => PlayerSquad is { TotalActorCount: not 1 };

    /// <summary>The side panel turns to the squad by itself.</summary>
    public bool IsAutoViewSquadType => PlayerSquad is { SquadType: not PARTY_SUQAD };

    public XAction<Squad> OnPlayerJoinSquad { get; } = new();

    /// <summary>The argument is always null.</summary>
    public XAction<Squad?> OnPlayerLeaveSquad { get; } = new();

    /// <summary>Another actor has joined or left the player's squad.</summary>
    public XAction<Squad> OnUpdatePlayerSquad { get; } = new();
    public XAction OnHasPlayerSquadChanged { get; } = new();

    /// <summary>
    /// The null test comes first because an actor without a squad and a player without one would
    /// otherwise compare as equal.
    /// </summary>
    public bool IsPlayerSquadMember(uint actorID) => PlayerSquad is not null && GetSquad(actorID) == PlayerSquad;

    public bool IsPlayerSquadMember(LivingObject? actor) => actor.Exists() && IsPlayerSquadMember(actor.ActorID);

    public Squad? GetSquad(uint actorID) => m_SquadDicByActorID.GetValueOrDefault(actorID);

    public Squad? GetSquad(CharacterObject character) => GetSquad(character.ActorID);

    public Squad? GetSquadByKey(long squadKey) => m_SquadDicBySquadKey.GetValueOrDefault(squadKey);

    public Squad? GetSquadByCharacterNumber(long characterNumber) => m_SquadDicByCharacterNumber.GetValueOrDefault(characterNumber);

    public CharacterObject? GetSquadMemberCharacter(long characterNumber) => GetSquadByCharacterNumber(characterNumber)?.GetPartyMember(characterNumber);

    /// <summary>Moves the actor into the squad that its key names.</summary>
    public void UpdateSquadInfo(LivingObject actor)
    {
        if (GetSquad(actor.ActorID) is { } former)
        {
            // An unchanged key ends here, so repeated updates raise no events.
            if (former.SquadKey == actor.SquadKey)
                return;
            LeaveActorFromSquad(former, actor.ActorID);
        }

        // A key of 0 means no squad, so the actor only leaves. Going from 7 to 9 leaves squad 7
        // and joins squad 9, which is created if this is its first actor.
        if (actor.SquadKey != 0)
            JoinActorToSquad(GetSquadByKey(actor.SquadKey) ?? AddSquad(actor.SquadType, actor.SquadKey), actor);
    }

    /// <summary>
    /// Overwrites a squad that has the same key, so look it up with GetSquadByKey first, as
    /// UpdateSquadInfo does.
    /// </summary>
    public Squad AddSquad(E_SQUAD_TYPE squadType, long squadKey) => m_SquadDicBySquadKey[squadKey] = new(squadType, squadKey);

    /// <summary>
    /// Removes only the entry by key. The entries by actor and character must be gone already,
    /// which holds when the last actor has left.
    /// </summary>
    public void DeleteSquad(long squadKey) => m_SquadDicBySquadKey.Remove(squadKey);

    public void JoinActorToSquad(Squad squad, LivingObject actor)
    {
        // The squad and the dictionaries are filled before any event, so listeners can look the
        // actor up.
        squad.JoinActor(actor);
        m_SquadDicByActorID[actor.ActorID] = squad;
        if (actor is CharacterObject { CharacterData.CharacterNumber: var number })
        {
            m_SquadDicByCharacterNumber[number] = squad;
            // The player is recognised by character number. His own joining raises
            // OnPlayerJoinSquad and returns, so OnUpdatePlayerSquad is left to the other actors.
            if (PlayerSide.Player is var player && player.Exists() && player.CharacterData.CharacterNumber == number)
            {
                PlayerSquad = squad;
                OnPlayerJoinSquad.DoEach(squad);
                return;
            }
        }

        if (squad == PlayerSquad)
            OnUpdatePlayerSquad.DoEach(squad);
    }

    public void LeaveActorFromSquad(Squad squad, uint actorID)
    {
        // Has to run before LeaveActor: the character number is read from the squad's member list,
        // which is searched by actor ID.
        foreach (var member in squad.MemberList.Where(member => member.ActorID == actorID))
            m_SquadDicByCharacterNumber.Remove(member.CharacterData.CharacterNumber);
        squad.LeaveActor(actorID);
        m_SquadDicByActorID.Remove(actorID);

        // Sets PlayerSquad to null when the player himself leaves. The comparison below then
        // fails, and his leaving is not also reported as an update.
        if (PlayerSide.Player is var player && player.Exists() && player.ActorID == actorID)
            LeavePlayerSquad();
        if (squad == PlayerSquad)
            OnUpdatePlayerSquad.DoEach(squad);
        if (squad.TotalActorCount == 0)
            DeleteSquad(squad.SquadKey);
    }

    public void ClearAllSquadInfo()
    {
        // Emptied before the player's events, so their listeners no longer find any squad.
        m_SquadDicByActorID.Clear();
        m_SquadDicBySquadKey.Clear();
        m_SquadDicByCharacterNumber.Clear();
        if (HasPlayerSquad)
            LeavePlayerSquad();
    }

    public void StartMemberChangeEffect(LivingObject actor)
    {
        // The "is var" pattern matches even null and serves to name the player; Exists() does the
        // real test.
        if (SceneManager.instance.IsSiegeWarScene() || PlayerSide.Player is var player && !player.Exists())
            return;
        if (Vector3.Distance(player.Owner.Position, actor.Owner.Position) < Member_Change_Effect_Distance)
            EffectManager.instance.CreateEffectAsync(Member_Change_Effect, player, actor.Owner, CreateOptions.Link, null, LOAD_PRIORITY.EFFECT);
    }

    private void LeavePlayerSquad()
    {
        PlayerSquad = null;
        OnPlayerLeaveSquad.DoEach(null);
    }

    /// <summary>
    /// An actor without a squad is ignored. One who is reported by both removal events therefore
    /// leaves only once, as the second finds no entry.
    /// </summary>
    private void OnActorRemoved(uint actorID)
    {
        if (GetSquad(actorID) is { } squad)
            LeaveActorFromSquad(squad, actorID);
    }

    private void OnCharacterRemoved(CharacterObject character) => OnActorRemoved(character.ActorID);

    /// <summary>
    /// Tells the player that the conflict is over, provided he is still in a conflict squad. The
    /// holy war is left out, as it is in OnPlayerIsInConflictArea.
    /// </summary>
    private void OnConflictStateChanged(E_FIELD_CONFLICT conflict, E_CONFLICT_EVENT_STATE state)
    {
        if (state == E_CONFLICT_EVENT_STATE.END_EVENT && conflict != E_FIELD_CONFLICT.HOLY_WAR && PlayerSquadType == CONFLICT_SUQAD)
            PartyTexts.Banner(TextEnum.MESSAGE_PartyManager_01);
    }

    private void OnPlayerIsInConflictArea(bool isInside)
    {
        if (SceneManager.instance.IsHolyWarScene())
            return;

        // Cancelled on each change, so the time starts afresh. Who leaves, returns after 3 seconds
        // and leaves again has the full 5 seconds once more.
        CancelTimer(ShowConflictAreaOutMessage);
        if (!isInside && PlayerSquadType == CONFLICT_SUQAD)
            After(ConflictAreaOutSeconds, ShowConflictAreaOutMessage);
    }

    /// <summary>Not for who is on his way back, and once the conflict is over there is nothing to return to.</summary>
    private void ShowConflictAreaOutMessage()
    {
        // Tested again because squad and conflict may have changed since the timer was started.
        if (PlayerSquadType == CONFLICT_SUQAD && ConflictManager.instance is { CurrentConflictStateType: E_CONFLICT_EVENT_STATE.IN_PROGRESS, UseAutoConflictChase: false })
            PartyTexts.Banner(TextEnum.MESSAGE_PartyManager_02);
    }
}
