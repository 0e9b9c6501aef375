using Engine;

// What developers switch while they tune the game. A player's client leaves it all as it is.
public sealed partial class GameApp
{
    /// <summary>Switches for those who tune skills.</summary>
    public sealed class OptionCollection_Skill
    {
        /// <summary>Shows the areas of attacks, for so many seconds.</summary>
        public bool m_VisibleAttackBounds;
        public float m_VisibleAttackBoundsTime = 0.3f;

        /// <summary>Shows what projectiles hit with, for so many seconds.</summary>
        public bool m_VisibleProjectileCollider;
        public float m_VisibleProjectileColliderTime = 0.3f;

        /// <summary>Only the fifth is in use: from 1 on, the skill that every character has in the slot of the sub weapon.</summary>
        public int m_Skill1_Index = -1, m_Skill2_Index = -1, m_Skill3_Index = -1, m_Skill4_Index = -1, m_Skill5_Index = -1;
        public int m_PassiveSkill_OptionIndex = -1;
    }

    /// <summary>Takes the place of a boss's camera row while <see cref="IsDebug"/>.</summary>
    public sealed class OptionCollection_BossBattleCamera
    {
        public float m_Distance = 5, m_RightDistance = -1, m_HeightOffset, m_LookAtHeightOffset;
        public bool m_closeRange;
        public float m_CloseRangeDistance = 20;
        public float m_distanceFactorInCloseRange = 0.2f, m_rightDistanceFactorInCloseRange = -0.2f, m_heightDistanceFactorInCloseRange = 0.01f;

        public bool IsDebug => false;
    }

    // Displays and debug drawing.
    [Optional] public bool m_testInfo, m_testName, m_PlayerPathDebugLine, m_AllPathDebugLine, m_ViewMonsterMoveTarget, m_PreviewVersion;

    // Rules that are switched off or changed.
    [Optional] public bool m_NoSkillCoolDown, m_MobNoneAiState, m_EffectOff, cameraShakeSnapping, cameraFadeOut;

    // Logs.
    [Optional] public bool m_isPacketLog, PacketLogExt, ProfilerLoggerIsEnabled;

    // Test screens, and the values that they feed in.
    [Optional] public bool enableQuestEvent, enableMissionTest, enableInfiltrationTest, enableFieldBossUITest, m_LoginButtons;
    [Optional] public int[] getItems = [];
    [Optional] public int dispatchRewardIndex, dispatchTortalMinutes, simulateHour, simulateMinute;
    [Optional] public UI_Damage.EffectType testDamageEffectType;

    /// <summary>Lets everybody who shows the castle war look at it again.</summary>
    public void TestCastleWarIndicator() => UserDataStorage.CastleWarInfo.NotifyValueChange(ParameterType.None);

    public OptionCollection_Skill m_SkillOption { get; } = new();
    public OptionCollection_BossBattleCamera m_BossBattleCameraOption { get; } = new();
}
