/*
 * Runs one gathering at a time, from the click or automatic start to the report to the server.
 * GatherTargetHarvest fixes the target and the times, makes the player kneel and uses the
 * harvest's skill. UpdateGather then checks each frame whether to finish through EndGather or
 * break off through CancelGather. IsGathering and m_gatherTarget carry the state between these
 * calls, and the player's FindItemLoop state shows whether he still kneels.
 */
using Engine;

// The player kneels for the gather time; then the server is told of it as of a skill's hit.
public sealed partial class HarvestManager
{
    private HarvestObject? m_gatherTarget;
    /// <summary>
    /// Both are points on Clock.Time, not durations. Started at 100 with GatherTime 3 and TermTime
    /// 2, they become 103 and 105, and the next start needs a time above 105.
    /// </summary>
    private float m_gatherEndTime, m_gatherCoolTime;

    public bool IsGathering { get; private set; }

    public bool GatherTargetHarvest(bool userClick)
    {
        if (!TargetHarvest.Exists() || IsGathering)
            return false;
        if (Clock.Time <= m_gatherCoolTime)
        {
            if (userClick)
                UIManager.instance.uiAlertWindow.ShowAlert(TextDataTable.instance.GetText(TextEnum.HarvestController_100023), 1);
            return false;
        }

        // The target is kept apart from TargetHarvest, which may change to a nearer harvest while
        // this one is being gathered.
        var (player, row) = (CharacterManager.instance.Player!, TargetHarvest.CurHarvestData);
        (IsGathering, m_gatherTarget) = (true, TargetHarvest);
        m_gatherEndTime = Clock.Time + row.GatherTime;
        m_gatherCoolTime = m_gatherEndTime + row.TermTime;

        ((PlayerController)player.Controllers.BController).StopNavigation();
        player.Controllers.LivingObjectUtilityController.LookAtPos(TargetHarvest.Owner.Position);
        // TryStandUp looks for this very state; with another one EndGather would return before it
        // sends the packet.
        player.SetAiState(AIStateTypes.FindItemLoop);
        player.Controllers.ActiveSkillController.UseTargetSkill(SkillOf(TargetHarvest), 1, [TargetHarvest.ActorID]);
        if (PacketFlow.TryGetScreen<UI_PlayActionButtons>(out var buttons))
            buttons.SamplingCoolTimeUI.StartCoolTimeProgress(row.GatherTime, null);
        return true;
    }

    public void UpdateGather()
    {
        if (!IsGathering)
            return;

        // A target that is gone or switched off breaks the gathering off, but one that has died
        // ends it early by the normal way, without a warning.
        if (!m_gatherTarget.Exists() || !m_gatherTarget.Owner.Active)
            CancelGather();
        else if (Clock.Time > m_gatherEndTime || m_gatherTarget.AiState == AIStateTypes.Die)
            EndGather();
    }

    public void EndGather()
    {
        IsGathering = false;
        // If the player was already brought out of kneeling, nothing is sent.
        if (!TryStandUp() || !m_gatherTarget.Exists())
            return;

        var (player, level) = (CharacterManager.instance.Player!, SkillOf(m_gatherTarget));
        if (!level.IsNull)
        {
            // Asks the controller that began the skill for its current uid, so that the packet
            // refers to that use.
            var uid = player.Controllers.ActiveSkillController.GetSkillUid_Current(level.Index);
            PacketFlow_Actor.CS_ActorAttackSkill(player.ActorID, 0, 0, level.Index, 0, uid, 1, [m_gatherTarget.ActorID]);
        }
        m_gatherTarget = null;
    }

    /// <summary>The next gathering must wait as long as if this one had ended.</summary>
    public void CancelGather()
    {
        (IsGathering, m_gatherTarget) = (false, null);
        // Leaves a state such as KnockBack alone, since it sets Idle only from FindItemLoop.
        TryStandUp();
        UI_Alarm_Message.Warn(TextEnum.HarvestController_100024);
        if (PacketFlow.TryGetScreen<UI_PlayActionButtons>(out var buttons))
            buttons.SamplingCoolTimeUI.EndCoolTimeProgress();
    }

    /// <param name="startState">The state that was entered.</param>
    public bool OnPlayerStateChanged(LivingObject livingObject, AIStateTypes startState, AIStateTypes endState)
    {
        if (IsGathering && startState is AIStateTypes.KnockBack or AIStateTypes.KnockDown or AIStateTypes.Airborne or AIStateTypes.Die)
            CancelGather();
        return false;
    }

    public void OnUserTargetQuestChanged()
    {
        if (IsGathering)
            CancelGather();
    }

    private static SkillLevelDataBlock.Handle SkillOf(HarvestObject harvest) => SkillDataTable.instance.GetSkillLevelData(harvest.CurHarvestData.RefSkillIndex, 1);

    /// <summary>False when the player kneels no longer.</summary>
    private static bool TryStandUp()
    {
        if (CharacterManager.instance.Player is var player && (!player.Exists() || !player.CompareAIState(AIStateTypes.FindItemLoop)))
            return false;

        player.SetAiState(AIStateTypes.Idle);
        return true;
    }
}
