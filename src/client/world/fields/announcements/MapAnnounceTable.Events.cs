/*
 * Translates events of matches, sieges, conflicts, spawns and kills into a parameter and a value,
 * by which ShowMessage looks for a row of the table. Most go through Announce, which adds the
 * loaded scene; a conflict names its own map instead. OnDead also remembers who last killed a
 * character, and the later score and overtime messages name that killer, so it has to run before
 * them. An event for which no row is found shows nothing, so the methods here report freely and
 * leave the choice to the table.
 */
using Engine;
using static MapAnnounceData.E_PARAMETER;

// The events that can be announced.
public sealed partial class MapAnnounceTable
{
    /// <summary>What the rows of a match's start and end call the colosseum.</summary>
    private const int Colosseum = 5;

    // Who killed a character last.
    private string m_LastKiller = "";
    private int m_LastKillerDomainID;

    public void OnColosseumRoundStart()
    {
        Announce(FIELD_GAME_START, Colosseum);
        // Happens even when no row matches, since Announce then just returns.
        UtilCode.Vibrate(SystemDefine.VibrationType.Party);
    }

    public void OnColosseumRoundEnd() => Announce(FIELD_GAME_END, Colosseum);

    public void OnColosseumOvertimeStart() => Announce(FIELD_COLOSSEUM_OVERTIME, 1);

    public void OnColosseumOvertimeWin() => Announce(FIELD_COLOSSEUM_OVERTIME_WIN, 1, m_LastKiller, "", m_LastKillerDomainID);

    /// <summary>
    /// Can be called for every change of the clock: only numbers listed in a row are shown. With 60
    /// seconds left, a FIELD_REMAINING_TIME row must have 60 among its values, and its goal marker
    /// becomes 60.
    /// </summary>
    public void OnColosseumTimeChanged(int remaining, int elapsed)
    {
        AnnounceNumber(FIELD_REMAINING_TIME, remaining);
        AnnounceNumber(FIELD_ELAPSED_TIME, elapsed);
    }

    /// <summary>
    /// Before any character has been killed the killer's name is empty, and the trigger marker is
    /// then not replaced.
    /// </summary>
    public void OnColosseumTotalScore(int count) => AnnounceNumber(FIELD_COLOSSEUM_SCORE, count, m_LastKiller, m_LastKillerDomainID);

    public void OnColosseumOurScore(int count) => AnnounceNumber(PARTY_COLOSSEUM_SCORE, count, m_LastKiller, m_LastKillerDomainID);

    /// <param name="value">1 when the player's team has won, else 0.</param>
    public void OnColosseumWinOrDefeat(int value) => Announce(PARTY_COLOSSEUM_WIN_OR_DEFEAT, value);

    public void OnConflictStateChanaged(E_FIELD_CONFLICT type, E_CONFLICT_EVENT_STATE state)
    {
        if (state == E_CONFLICT_EVENT_STATE.END_EVENT)
        {
            // What happened in the fight is no news any more.
            UI_SystemMessage.ClearQueue();
            UI_SystemMessage.close();
        }
        // Comes after the queue is cleared, or the end message would be wiped out with the old
        // ones. The map is that of the conflict, not the loaded scene. Other states show nothing.
        if (state is E_CONFLICT_EVENT_STATE.IN_PROGRESS or E_CONFLICT_EVENT_STATE.END_EVENT)
            ShowMessage(ConflictManager.instance.CurrentConflictMapIndex, state == E_CONFLICT_EVENT_STATE.IN_PROGRESS ? FIELD_GAME_START : FIELD_GAME_END, (int)type);
    }

    public void OnGenocideDungeonTimeChanged(int remaining) => AnnounceNumber(FIELD_REMAINING_TIME, remaining);

    public void OnGenocideDungeonAttackPointChanged(int level) => AnnounceNumber(GENOCIDEDUNGEON_ATTACK_ACHIEVE, level);

    /// <summary>
    /// The value is 0 for defenders and 1 for everyone else, so a row can address one side by
    /// listing one of the two.
    /// </summary>
    public void OnSiegeStart() => Announce(SIEGE_GAME_START, PlayerSiegeParty() != SiegePlayParty.DEFENSE ? 1 : 0);

    public void OnMonsterSpawned(MonsterObject monster)
    {
        if (Scenes.Exists() && Scenes.CurrentScene is not null && IsSpawnNews(monster))
            Announce(FIELD_MONSTER_REGEN, monster.LivingData.ID, goal: monster.LivingData.Name);
    }

    public void OnControllableObjectSpawned(ControllableObject vehicle, int serverFieldID)
    {
        // In a siege, only the side that the vehicle's row names hears of it, and only during
        // play. A vehicle without a row compares null with a side, which is false, so it stays
        // silent.
        if (!Scenes.IsSiegeWarScene() || (IsSiegePlaying() && SiegeControllableObjectActivateDataTable.instance.Get(serverFieldID)?.SiegeRealm == PlayerSiegeParty()))
            Announce(FIELD_CONTROLLABLE_OBJECT_REGEN, vehicle.LivingData.ID, goal: vehicle.LivingData.Name);
    }

    public void OnContinuousKill(LivingObject? killer, int killCount)
    {
        if (killer.Exists())
            AnnounceNumber(FIELD_CONTINUOUS_KILL, killCount, killer.Name);
    }

    /// <summary>
    /// Siege scenes announce each death by the victim's id, guild war scenes only mobs killed by
    /// characters, and other scenes leave the choice to KindOfKill.
    /// </summary>
    public void OnDead(LivingObject? killer, LivingObject victim)
    {
        var (trigger, goal, id) = (killer.Exists() ? killer.Name : "", victim.Name, victim.LivingData.ID);
        var character = killer as CharacterObject;
        var domain = character.Exists() ? DomainManager.instance.GetDomainID(ShardNo.Calculate(character.CharacterData.CharacterNumber)) : DomainManager.DOMAIN_ID_NULL;
        // Only the death of a character with an existing killer counts; a slain mob leaves the
        // remembered name alone.
        if (killer.Exists() && victim is CharacterObject)
            (m_LastKiller, m_LastKillerDomainID) = (trigger, character.Exists() ? domain : m_LastKillerDomainID);

        if (Scenes.IsSiegeWarScene())
        {
            Announce(SIEGE_OBJECT_DIE, id, trigger, goal, domain);
        }
        else if (Scenes.IsGuildWarScene())
        {
            if (victim.IsMob && character.Exists())
                Announce(character.GuildNumber == PlayerGuild() ? GUILDWAR_ALLY_KILL_MONSTER : GUILDWAR_ENEMY_KILL_MONSTER, id, trigger);
        }
        else if (KindOfKill(killer, victim) is { } kind)
        {
            // Rows for mobs list ids, while rows for characters list 1. A squad that kills mob 300
            // looks for PARTY_KILL_MONSTER with 300; one that kills a character looks for
            // PARTY_KILL_SOMEONE with 1.
            Announce(kind, victim.IsMob ? id : 1, trigger, goal, domain);
        }
    }

    private static MapAnnounceData.E_PARAMETER? KindOfKill(LivingObject? killer, LivingObject victim)
    {
        // A mob killed by the squad and one killed by another character are told apart; without a
        // character as killer there is no news.
        if (victim.IsMob)
            return IsInSquad(killer) ? PARTY_KILL_MONSTER : killer.Exists() && killer is CharacterObject ? ENEMYPARTY_KILL_MONSTER : null;
        // The victim is checked before the killer, so when both belong to the squad the death is
        // told as a loss, not as a kill.
        if (victim.IsPlayer() && IsInSquad(victim))
            return killer.Exists() ? PARTY_KILLED_BY_SOMEONE : null;
        return killer.Exists() && killer.IsPlayer() && IsInSquad(killer) ? PARTY_KILL_SOMEONE : null;
    }

    private static bool IsInSquad(LivingObject? actor) => actor.Exists() && PartyManager.instance.IsPlayerSquadMember(actor);

    /// <summary>In a match, only while it is played.</summary>
    private static bool IsSpawnNews(MonsterObject monster) => Scenes.GetSceneType() switch
    {
        SceneData.SceneType.ArenaColosseum => ColosseumManager.instance.IsPlaying,
        SceneData.SceneType.GuildWar => GuildWarManager.instance.CurrentGuildWarStateType == GuildWarMatchupState.MATCH_IN_PLAY,
        SceneData.SceneType.SiegeWar => IsSiegePlaying() && CharacterManager.instance.Player is var player && player.Exists() && player.IdFriendFoe == monster.IdFriendFoe,
        _ => true,
    };

    private static bool IsSiegePlaying() => SiegeManager.instance.CurrentSiegeState == FIELD_STATE.SIEGE_WAR_PLAYING;

    /// <summary>
    /// Gives 0 while there is no player, so PlayerSiegeParty can be asked at any time.
    /// </summary>
    private static long PlayerGuild() => CharacterManager.instance.Player is var player && player.Exists() ? player.GuildNumber : 0;

    private static SiegePlayParty PlayerSiegeParty() => SiegeManager.instance.GetSiegePlayPartyType(PlayerGuild());

    private void Announce(MapAnnounceData.E_PARAMETER parameter, int value, string trigger = "", string goal = "", int domainID = 0) =>
        ShowMessage(Scenes.GetLoadSceneID(), parameter, value, trigger, goal, domainID);

    /// <summary>
    /// The number serves twice: as the value that finds the row and as the text for the goal
    /// marker.
    /// </summary>
    private void AnnounceNumber(MapAnnounceData.E_PARAMETER parameter, int number, string trigger = "", int domainID = 0) =>
        Announce(parameter, number, trigger, $"{number}", domainID);
}
