using Engine;
using Level = SkillLevelDataBlock.Handle;

// One use of a skill: it gets a uid, the server hears of it, and its verdict starts the cooldown.
public sealed partial class ActiveSkillController
{
    /// <summary>Real seconds after which a skill whose verdict has not come may be tried again.</summary>
    public const float VerdictTimeout = 3;
    private const uint LastSkillUid = 1001;

    /// <summary>By skill level: the uid of its latest use, and the one that the server has chosen for its next.</summary>
    private readonly Dictionary<int, uint> skillUID = [], m_ReservedSkillUID = [];

    /// <summary>The uses without a verdict. The skill is kept with the state, which may hold another by then.</summary>
    private readonly Dictionary<uint, (AIStateTypes State, int SkillIndex)> m_skillUidDic = [];

    /// <summary>Until when each skill waits for its verdict.</summary>
    private readonly Dictionary<int, double> m_serverResponseWaitSkill = [];
    private uint m_SkillUid;

    public void UseSkill(AIStateTypes aiState)
    {
        if (!TryBeginUse(aiState, out var level))
            return;

        PopOrNewReservedUID(level.Index, out var uid);
        SetSkillUid_Current(level.Index, uid);
        if (m_Parent.BController.AttackControlledByAIServer)
            return;

        AwaitVerdict(uid, aiState, level);
        PacketFlow_Actor.CS_ActorUseSkill(Owner.ActorID, level.Index, uid);
    }

    /// <summary>For a specialisation skill, whose targets the server picks.</summary>
    public void UseServerTargetSkill(AIStateTypes aiState, PlayerController player)
    {
        if (!TryBeginUse(aiState, out var level))
            return;

        var selected = player.ManualTarget.Exists() ? player.ManualTarget : player.AutoTarget;
        var uid = GetSkillUid_New(level.Index);
        AwaitVerdict(uid, aiState, level);
        PacketFlow_Actor.CS_ActorUseServerTargetSkill(
            Owner.ActorID, level.Index, uid, Owner.Owner.Position, Owner.Owner.Forward, selected.Exists() ? selected.ActorID : 0);
    }

    /// <summary>For harvesting; it waits for no verdict.</summary>
    public void UseTargetSkill(Level skillLevelData, int targetCount, uint[] targetActorIdArr)
    {
        var player = CharacterManager.instance.Player;
        if (skillLevelData.IsNull || !player.Exists())
            return;

        var uid = player.Controllers.ActiveSkillController.GetSkillUid_New(skillLevelData.Index);
        PacketFlow_Actor.CS_ActorUseTargetSkill(Owner.ActorID, skillLevelData.Index, uid, targetCount, targetActorIdArr);
    }

    public void OnRecvActorUseSkill(uint skillUid, bool success)
    {
        if (!m_skillUidDic.Remove(skillUid, out var use))
            return;

        m_serverResponseWaitSkill.Remove(use.SkillIndex);
        if (!success || GetSkill(use.State) is not { } skill)
            return;

        ApplyCooldown(skill, use.State);

        // Bots that this client runs may have the player's skills.
        if (Owner.IsPlayer())
            UserDataStorage.AwakenTransformGaugeInformation.Value.CalculateAttackAwakenTransformGauge(skill.Index, use.State);
    }

    public bool IsServerResponseWaitSkill(int skillIndex) =>
        m_serverResponseWaitSkill.TryGetValue(skillIndex, out var until) && Clock.RealTime < until;

    public void ClearResponseWaitSkill() => m_serverResponseWaitSkill.Clear();

    public uint GetSkillUid_New(int skillLevelIndex) => skillUID[skillLevelIndex] = m_SkillUid = m_SkillUid % LastSkillUid + 1;

    /// <summary>0 for a level that was never used.</summary>
    public uint GetSkillUid_Current(int skillLevelIndex) => skillUID.GetValueOrDefault(skillLevelIndex);

    public void SetSkillUid_Current(int skillLevelIndex, uint uid) => skillUID[skillLevelIndex] = uid;

    public void PushReserveUID(int skillLevelIndex, uint uid) => m_ReservedSkillUID[skillLevelIndex] = uid;

    /// <returns>Whether the uid is the server's.</returns>
    public bool PopOrNewReservedUID(int skillLevelIndex, out uint uid)
    {
        if (m_ReservedSkillUID.Remove(skillLevelIndex, out uid))
            return true;

        uid = GetSkillUid_New(skillLevelIndex);
        return false;
    }

    /// <summary>Whether the target is on the side that a skill of states is meant for. Any other skill suits everybody.</summary>
    public bool IsValidTarget(Skill skill, Level skillLevelData, LivingObject? target, out uint targetActorId)
    {
        targetActorId = 0;
        if (skill.Type != (int)E_SKILL_TYPE.ADD_STATE ||
            skillLevelData.ActiveTargetType is not (E_TARGETOR.TARGET_ALLY or E_TARGETOR.TARGET_ENEMY))
            return true;
        if (!target.Exists() || !UtilCode.IsValidTargetType(skillLevelData.ActiveTargetType, Owner, target))
            return false;

        targetActorId = target.ActorID;
        return true;
    }

    /// <returns>Whether the use is to be reported. Where no server runs the scene, it is completed here.</returns>
    private bool TryBeginUse(AIStateTypes aiState, out Level level)
    {
        level = default;
        if (GetSkill(aiState) is not { } skill || IsServerResponseWaitSkill(skill.Index))
            return false;

        level = aiState == AIStateTypes.Evade ? SkillLevelDataEvade : GetSkillLevelDataBySkillIndex(skill.Index);
        if (level.IsNull)
            return false;
        if (SceneManager.instance.IsBattleServerUseScene())
            return true;

        if (EffectDataTable.instance.GetByName(level.Effect) is not null)
            EffectManager.instance.CreateEffectAsync(level.Effect, Owner, Owner.Owner, CreateOptions.Link, null, LOAD_PRIORITY.IMMEDIATELY);
        ApplyCooldown(skill, aiState);
        return false;
    }

    private void AwaitVerdict(uint uid, AIStateTypes aiState, Level level)
    {
        m_skillUidDic[uid] = (aiState, level.SkillIndex);
        m_serverResponseWaitSkill[level.SkillIndex] = Clock.RealTime + VerdictTimeout;
    }
}
