// The player's siege skill, whose level follows his guild's points.
public sealed partial class ActiveSkillController
{
    /// <summary>
    /// Starts with an empty handler, so raising it needs no null check. Being static, it holds its
    /// subscribers until they unsubscribe.
    /// </summary>
    public static event Action OnSiegeSpecializeUpdated = delegate { };

    public void UpdateSiegeSpecialize()
    {
        // Read before the property is overwritten, to tell below whether the level has changed.
        var previous = SkillLevelDataSpecializeSiege;
        var (skillIndex, levelIndex) = FindSiegeSkill();
        SkillSpecializeSiege = Table.GetSkill(skillIndex);
        SkillLevelDataSpecializeSiege = SkillSpecializeSiege is null ? default : Table.GetSkillLevelData(levelIndex);
        if (SkillSpecializeSiege is { } skill && SkillLevelDataSpecializeSiege is { IsNotNull: true } level)
        {
            // The same level is skipped only while the map still knows the skill.
            // InitSkillListById empties the map first, so after a rebuild the skill is entered
            // again even at an unchanged level.
            if (m_SkillLevelDatasBySkillIndex.ContainsKey(skill.Index) && level.IsEquals(previous))
                return;

            // Both maps are written before InitSkillAIState, which looks the level up by skill
            // index.
            m_SkillsBySkillIndex[skill.Index] = skill;
            m_SkillLevelDatasBySkillIndex[skill.Index] = level;
            InitSkillAIState();
            InitSkillActiveSkillType();
            LoadSiegeLength();
        }
        OnSiegeSpecializeUpdated();
    }

    private static (int SkillIndex, int LevelIndex) FindSiegeSkill()
    {
        if (SceneManager.instance.IsSiegeSkirmishScene())
        {
            var levelIndex =
                SiegeSkirmishSpecializeDataTable.instance.Get(SiegeSkirmishManager.instance.SpecializeIndex)?.SkillLvIndex ?? 0;
            // In a skirmish the chosen level comes first and names its skill; in a siege war the
            // character names the skill and the guild's points give the level.
            return (Table.GetSkillLevelData(levelIndex) is { IsNotNull: true } chosen ? chosen.SkillIndex : 0, levelIndex);
        }
        if (!SceneManager.instance.IsSiegeWarScene())
            return default;

        var guild = SiegeManager.instance.MyGuildStatus;
        var skillIndex = UserDataStorage.AccountInfo.Value.SelectedCharacter?.SiegeSpecialize ?? 0;
        var level = guild.guildNo == 0 ? null : SiegeLevelUpDataTable.instance.GetNextLevel(guild.siegePointAccum);
        return (skillIndex, level is null ? 0 : SiegeSpecializeLevelDataTable.instance.Get(skillIndex, level.Lv)?.SkillLvIndex ?? 0);
    }

    /// <summary>A new length waits for the end of the next cooldown, unless the timer has never run.</summary>
    private void LoadSiegeLength()
    {
        if (SkillLevelDataSpecializeSiege.IsNull)
            return;

        // The timer counts up, so current equal to maximum means ready. With a cooldown of 20, a
        // timer at 0 becomes 20 of 20; one that has already run keeps its values and stores 20 as
        // the next length.
        if (SpecializeSiegeCoolDownTimeCurrent <= 0)
            SpecializeSiegeCoolDownTimeCurrent = SpecializeSiegeCoolDownTimeMax = SkillLevelDataSpecializeSiege.CoolDown;
        else
            NextSpecializeSiegeCoolDownTimeMax = SkillLevelDataSpecializeSiege.CoolDown;
    }

    private void AdvanceSiege(float deltaTime)
    {
        if (SpecializeSiegeCoolDownTimeMax <= 0 || SpecializeSiegeCoolDownTimeCurrent >= SpecializeSiegeCoolDownTimeMax)
            return;

        SpecializeSiegeCoolDownTimeCurrent = SkillList.Advance(
            SpecializeSiegeCoolDownTimeCurrent, SpecializeSiegeCoolDownTimeMax, deltaTime);
        if (SpecializeSiegeCoolDownTimeCurrent < SpecializeSiegeCoolDownTimeMax || NextSpecializeSiegeCoolDownTimeMax <= 0)
            return;

        // Both values move together so that the skill stays ready: going from 20 to 30 gives 30 of
        // 30, where 20 of 30 would count as an unfinished cooldown.
        SpecializeSiegeCoolDownTimeCurrent = SpecializeSiegeCoolDownTimeMax = NextSpecializeSiegeCoolDownTimeMax;
        NextSpecializeSiegeCoolDownTimeMax = 0;
        OnUpdateSkillCooldown(true);
    }
}
