// The states through which the field manager leads a field boss. Its own controller adds what they look like.
public partial class MonsterController
{
    public enum FieldBossState
    {
        Deactive = 0,
        Sleep = 1,
        WakeUp = 2,
        Active = 3,
        Weaken = 4,
        Fury = 5,
    }

    /// <summary>
    /// Written by the methods below and read by ActiveFuryMode, which must not apply its bonuses
    /// twice.
    /// </summary>
    protected FieldBossState m_fieldBossState;

    private PassiveSkillComponentCollection Passives => m_Owner.Controllers.PassiveSkillController.Skills;

    public virtual void DeactiveBoss() => m_fieldBossState = FieldBossState.Deactive;

    public virtual void SleepBoss() => m_fieldBossState = FieldBossState.Sleep;

    public virtual void WakeUpBoss() => m_fieldBossState = FieldBossState.WakeUp;

    /// <summary>
    /// Does the same as WakeUpBoss at this level; only an override can make the two differ.
    /// </summary>
    public virtual void WakeUpBossWithoutMovie() => m_fieldBossState = FieldBossState.WakeUp;

    /// <summary>Also the way out of weakness and fury.</summary>
    public virtual void ActiveBoss()
    {
        m_fieldBossState = FieldBossState.Active;
        // All four bonuses are removed whichever state came before, so the caller need not know
        // whether the boss was weakened or furious.
        Passives.Remove<PassiveSkillComponentFixedAttack>();
        Passives.Remove<PassiveSkillComponentFixedDefence>();
        Passives.Remove<PassiveSkillComponentAddMovingSpeed>();
        Passives.Remove<PassiveSkillComponentAddAttackSpeed>();
        m_monsterObject.EndFuryEffect();
        API.SetAiState(AIStateTypes.Idle);
    }

    /// <summary>
    /// The duration goes to the two passives alone. The state stays Weaken until another call
    /// changes it, and the AI state is left as it is, unlike in fury.
    /// </summary>
    public virtual void WeakenBoss(float attackRatio, float defenceRatio, float duration)
    {
        m_fieldBossState = FieldBossState.Weaken;
        Passives.Add(new PassiveSkillComponentFixedAttack(m_Owner, duration, attackRatio));
        Passives.Add(new PassiveSkillComponentFixedDefence(m_Owner, duration, defenceRatio));
    }

    public virtual void ActiveFuryMode(float duration)
    {
        // A second call during fury would add both speed passives again.
        if (m_fieldBossState == FieldBossState.Fury)
            return;

        m_fieldBossState = FieldBossState.Fury;
        Passives.Add(new PassiveSkillComponentAddMovingSpeed(m_Owner, duration, GameApp.instance.fieldBossFuryAdjustMoveSpeed));
        // The attack speed setting is divided by 100, while the moving speed setting above is
        // passed on unchanged.
        Passives.Add(new PassiveSkillComponentAddAttackSpeed(m_Owner, duration, GameApp.instance.fieldBossFuryAdjustAttackSpeed / 100));
        API.SetAiState(AIStateTypes.Fury);
    }
}
