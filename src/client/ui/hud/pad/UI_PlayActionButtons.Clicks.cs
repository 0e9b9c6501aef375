/*
 * Handles the button that stands in the attack's place, such as talk, harvest or boarding.
 * InPlaceOfAttack maps lastOnState to that button, TakesAttackKey tells whether the attack's key
 * belongs to it, and PressInPlaceOfAttack turns a key press into a click. The click handlers pass
 * the request to the manager or page concerned; all but the talk handler first refuse while the
 * player is transformed.
 */
using Engine;

public sealed partial class UI_PlayActionButtons
{
    /// <summary>Shown on what the attack's key presses now.</summary>
    public SceneObject m_AttackKey;

    /// <summary>
    /// Other states give null, for which TakesAttackKey is false and PressInPlaceOfAttack returns.
    /// </summary>
    private Button? InPlaceOfAttack => lastOnState switch
    {
        ActionButtonState.NPCTalkEnable => m_NPCTalkBtn,
        ActionButtonState.Sampling => m_SamplingBtn,
        ActionButtonState.Boarding => m_ControllableObjectModeBtn,
        ActionButtonState.Interact => m_InteractModeButton,
        ActionButtonState.NPCItemGrow => m_ItemGrowModeButton,
        _ => null,
    };

    /// <summary>The attack's key is for what stands in the attack's place, unless there is somebody to strike.</summary>
    public bool TakesAttackKey => InPlaceOfAttack.Exists() && !OpeningQueue.IsInFight && PlayerController.TryGetCurrent(out var player) && !player.HasFoeInReach;

    /// <summary>As a click on it: nothing happens if something lies over it.</summary>
    public void PressInPlaceOfAttack()
    {
        if (InPlaceOfAttack is var button && !button.Exists())
            return;

        var box = Box.Of(button.Owner);
        // Only the centre is tested, so a window over a mere edge does not block the press. A hit
        // on something inside the button counts as well.
        if (CanvasSystem.Running!.HitAt(box.ToScreen(box.Rect.Center)) is var hit && hit.Exists() && hit.Owner.IsIn(button.Owner))
            button.Click();
    }

    public void OnClickNpcTalkBtn()
    {
        // A bubble gives way, but nobody begins his own greeting anew.
        var talks = EventSayManager.instance;
        // A full talk in progress blocks the click; only a mini say by another NPC can be
        // interrupted.
        if (NPCManager.instance.TargetNPC is var npc && npc.Exists() && (!talks.IsShowEventSay || talks.IsShowMiniSay() && talks.CurNpcData != npc.m_npcData))
            QuestManager.instance.OnClickTalk(npc);
    }

    public void OnClickSamplingBtn()
    {
        var harvests = HarvestManager.instance;
        // The refusal is tested first, so its message appears even when there is nothing to
        // harvest.
        if (!RefuseWhileTransformed(TextEnum.AWAKEN_SYSTEM_MSG_34) && harvests.TargetHarvest.Exists() && !harvests.IsGathering)
            harvests.GatherTargetHarvest(userClick: true);
    }

    public void OnclickBoardingBtn()
    {
        if (!RefuseWhileTransformed(TextEnum.AWAKEN_SYSTEM_MSG_35))
            ControllableObjectManager.instance.ControllableObjEmbarkStart();
    }

    public void OnClickInteract()
    {
        var objects = InteractableObjectManager.instance;
        if (!RefuseWhileTransformed(TextEnum.AWAKEN_SYSTEM_MSG_37) && objects.Exists() && objects.CurrentUITarget.Exists() && !objects.IsInteracting)
            objects.InteractCurrentTarget();
    }

    public void OnClickItemGrow()
    {
        var npc = NPCManager.instance.TargetNPC;
        if (RefuseWhileTransformed(TextEnum.AWAKEN_SYSTEM_MSG_36) || !npc.Exists() || npc.m_npcData is not { NpcGrowable: NPCData.NPC_GROWABLE.SoulItemGrowable } row)
            return;

        UIPage_AwakenSoulStrong_NPC.Open(row);
    }

    private static bool RefuseWhileTransformed(TextEnum message)
    {
        // The pattern matches null too, so without a player nothing is refused. A result of true
        // means that the message has been shown and the caller must stop.
        if (CharacterManager.instance.Player is var player && (!player.Exists() || !UtilCode.IsAwakenTransformationIncludeWaitingSkill(player.AwakenTransformState)))
            return false;

        UI_BMessageLine.Show(TextDataTable.instance.GetText(message));
        return true;
    }
}
