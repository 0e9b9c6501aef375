using Engine;
using static AIStateTypes;

/// <summary>What the server-driven monsters and the tutorial's monster have in common, which no base class can hold.</summary>
internal static class MonsterAI
{
    public const float LookAtSpeed = 20;

    private const int ChanceOfTargetChange = 20;
    private const float IdleDelaySeconds = 0.5f, DieSeconds = 4, DissolveSeconds = 2;

    public static void ApplyDefaults(BController controller)
    {
        controller.API.SetAttackedAggro(ChanceOfTargetChange);
        controller.API.IdleDelayTime = IdleDelaySeconds;

        // One that leaves remains behind has its own way to die.
        if (controller.m_deathObjectController.Exists())
            return;
        controller.API_SetDieStateAndActive(true, DieSeconds);
        controller.API_SetUseDissolveEffect(true, DissolveSeconds);
    }

    public static void TakeSpawnPoint(BController controller, MonsterObject monster)
    {
        if (monster.MapObjectInfoData is { } place)
            (controller.m_spawnPos, controller.m_spawnAngle) = (place.Position, place.Angle);
    }

    public static bool IsNavigationMoveState(AIStateTypes state) => state is Chase or GoToSpawnPos;

    /// <summary>The other states last until something else ends them: a stun, a fall, the next step of a combo.</summary>
    public static bool HasUpdate(AIStateTypes state) => state is (>= Idle and <= Move) or Chase or GoToSpawnPos or Attack or
        (>= Skill01 and <= IntroSkill) or SkillFury or Hitten or KnockBack or KnockDown or Die or BossShowUp or MovieSceneWait or Fury;

    /// <summary>Faces the target until the attack or skill has ended.</summary>
    public static void UpdateAction(BController controller, float lookAtSpeed)
    {
        controller.API.LookAtTargetSmooth(lookAtSpeed);
        controller.API.CheckIdleStateAndSetIdle();
    }

    public static SkillLevelDataBlock.Handle BasicAttack(BController controller) =>
        controller.m_Owner.Controllers.ActiveSkillController.AttackLevelDatas is [var first, ..] ? first : default;
}
