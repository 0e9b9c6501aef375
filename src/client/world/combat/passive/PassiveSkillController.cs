/*
 * Holds an actor's passive skills, its timed components and its health regeneration. The
 * constructor fills the lists according to the kind of owner, and Add sorts each skill by the
 * hooks that it announces. UpdateSkills, OnStateBegin and OnStateClosing then pass frames and AI
 * states to the matching list, while the timed components in Skills are driven by that
 * collection's own Update.
 */
using Engine;
using StatusTypes = StatusData.StatusTypes;

/// <summary>What works on an actor without being used: behaviours that follow its AI state, timed components, and regeneration.</summary>
public sealed class PassiveSkillController
{
    private readonly ControllerCollection m_Parent;

    /// <summary>The fraction of a point that is carried to the next tick.</summary>
    private float m_regenHp;

    public PassiveSkillController(ControllerCollection parent)
    {
        // Must come first, because Owner is read through it.
        m_Parent = parent;
        if (Owner is CharacterObject)
            InitStatus();
        if (Owner is CharacterObject or MonsterObject or ControllableObject)
            InitPassiveSkills();
    }

    public PassiveSkillComponentCollection Skills { get; } = new();
    public PassiveSkillCollection DoUpdateSkills { get; } = [];
    public PassiveSkillCollection DoBeginStateSkills { get; } = [];
    public PassiveSkillCollection DoClosingStateSkills { get; } = [];

    private LivingObject Owner => m_Parent.Owner;

    public void InitStatus()
    {
        var data = Owner.LivingData;
        // The maximum is read from the current stats, so they must be calculated first. Health is
        // then filled up, whatever it was before.
        data.CalcStatusCurrent();
        data.Health.Value = data.MaxHealth.Value = data.StatusCurrent.GetValue(StatusTypes.HP);
    }

    public void InitPassiveSkills()
    {
        // Clearing disposes the running components, which undoes their changes, and lets this
        // method be called again without doubling the skills.
        Skills.Clear();
        DoUpdateSkills.Clear();
        DoBeginStateSkills.Clear();
        DoClosingStateSkills.Clear();
        Add(new PassiveSkill_SkillSpeed());
        Add(new PassiveSkill_MovingSpeed());
        if (Owner is CharacterObject && Owner.IsPlayer() && !GameAppPrePlay.IsPrePlay)
            Add(new PassiveSkill_AutoHPPotion());
    }

    public void UpdateSkills()
    {
        // A skill must not change this list from within DoUpdate, for instance through
        // InitPassiveSkills, or the enumeration throws.
        foreach (var skill in DoUpdateSkills)
            skill.DoUpdate(Owner);
    }

    public void OnStateBegin(AIStateTypes state)
    {
        foreach (var skill in DoBeginStateSkills)
            skill.DoBeginState(Owner, state);
    }

    public void OnStateClosing(AIStateTypes state)
    {
        foreach (var skill in DoClosingStateSkills)
            skill.DoClosingState(Owner, state);
    }

    /// <summary>One tick. Where a server runs the scene, the health comes from there.</summary>
    public void RegenHp()
    {
        var data = Owner.LivingData;
        var health = data.Health.Value;
        if (health <= 0 || health >= data.MaxHealth.Value || m_Parent.LivingObjectUtilityController.GetCurrentAnimState() == AnimState.Die)
            return;

        // With a regeneration of 0.4 the sums are 0.4, 0.8 and 1.2; the third tick heals 1 and
        // carries 0.2.
        m_regenHp += data.StatusCurrent.GetValue(StatusTypes.HPRegen);
        if (m_regenHp <= 1)
            return;

        var whole = (uint)m_regenHp;
        m_regenHp -= whole;
        // The carry is already reduced, so it does not pile up where the server heals. At 98 of
        // 100, 5 whole points give a new health of 100.
        if (!SceneManager.instance.IsBattleServerUseScene())
            Owner.OnHealed((uint)MathF.Min(health + whole, data.MaxHealth.Value), whole, inShowEffect: false);
    }

    private void Add(PassiveSkillBase skill)
    {
        // The flags are read only here, so they must not change later. A skill may land in several
        // lists.
        if (skill.HasDoUpdate)
            DoUpdateSkills.Add(skill);
        if (skill.HasDoBeginState)
            DoBeginStateSkills.Add(skill);
        if (skill.HasDoClosingState)
            DoClosingStateSkills.Add(skill);
    }
}
