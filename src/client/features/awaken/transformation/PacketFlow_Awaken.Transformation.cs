/*
 * Carries the server's messages about transformations over to the characters and the gauge. For
 * the player the request is answered first, then Changing starts the change, Begin completes it
 * with new skills and an end time, End takes the body back, and BurningTimeEnd returns the state
 * to NONE. The State and Host messages bring a character, the player or another, to a state it may
 * not have reached through those steps. After the request, a cancelled result leads to
 * AwakenTransformEndByForce, while other failures of these steps show a message.
 */
using Engine;
using State = E_AWAKEN_TRANSFORMATION_STATE;

// The server leads a transformation: request, skill, change, second body, burning time.
public static partial class PacketFlow_Awaken
{
    private const E_RESULT Cancelled = E_RESULT.FAILED_AWAKEN_TRANSFORMATION_CANCEL_STATE_BY_HOST;

    private static AwakenTransformGaugeInformation Gauge => UserDataStorage.AwakenTransformGaugeInformation.Value;

    public static void CS_AwakenTransformationRequest() => PacketFlow.LockAndSend(new CS_AwakenTransformationRequest());

    public static void SC_AwakenTransformationRequest(SC_AwakenTransformationRequest reply)
    {
        // The lock taken when sending is released whatever the result, so a refusal does not leave
        // it held.
        PacketLock<CS_AwakenTransformationRequest>.Unlock();
        if (reply.result != E_RESULT.SUCCESSED)
        {
            ShowTransformationFailure();
        }
        else if (TryGetPlayer(out var player))
        {
            // The state is set before the skill starts, so the code that the skill runs already
            // finds the player waiting for it.
            player.AwakenTransformState = State.ON_WAITING_USE_SKILL;
            player.Controllers.ActiveSkillController.UseSkill(AIStateTypes.AwakenTransform);
        }
    }

    public static void SC_AwakenTransformationChanging(SC_AwakenTransformationChanging notice)
    {
        if (!TryGetPlayer(out var player))
            return;
        if (notice.result != E_RESULT.SUCCESSED)
        {
            // The skill used after the request still waits for an answer, and this refusal ends
            // that wait.
            player.Controllers.ActiveSkillController.ClearResponseWaitSkill();
            OnTransformationFailed(notice.result);
            return;
        }

        if (PacketFlow.TryGetScreen<UI_PlayActionButtons>(out var buttons))
            buttons.SetAwakenTransformActive(true);
        player.AwakenTransformState = State.ON_CHANGING;
        if (CameraController.instance is var camera && camera.Exists())
            camera.AwakenTransformStateOnChanging = true;
        // The gauge is spent here, when the change starts, not when it is requested.
        Gauge.AwakentransformCurGauge = 0;
        player.AwakenTransformStart();
    }

    public static void SC_AwakenTransformationBegin(SC_AwakenTransformationBegin notice)
    {
        if (notice.result != E_RESULT.SUCCESSED)
        {
            OnTransformationFailed(notice.result);
        }
        else if (TryGetPlayer(out var player))
        {
            player.AwakenTransformState = State.ON_TRANSFORMED;
            player.CompleteTransformation();
            player.SetAwakenTransformation(notice.skillPresetType, notice.skillPreset, notice.statusData, notice.skillPresetCoolTime);
            // Written last, because the setter tells the listeners that the transformation has
            // begun, and by then the body, skills and status are in place.
            Gauge.AwakenTransformEndServerTime = notice.transfromEndServerTime;
        }
    }

    public static void SC_AwakenTransformationEnd(SC_AwakenTransformationEnd notice)
    {
        // Success, leaving the host and cancellation all end the transformation; only the last
        // also goes through the forced end.
        if (notice.result is not (E_RESULT.SUCCESSED or E_RESULT.FAILED_AWAKEN_TRANSFORMATION_LEAVE_HOST or Cancelled))
        {
            ShowTransformationFailure();
        }
        else if (TryGetPlayer(out var player))
        {
            Gauge.AwakentransformCurGauge = 0;
            player.SC_AwakenTransformationEnd(notice);
            if (notice.result == Cancelled)
                AwakenTransformEndByForce();
        }
    }

    /// <summary>
    /// With NONE the gauge can gain again, as CanGain requires that state.
    /// </summary>
    public static void SC_AwakenTransformationBurningTimeEnd(SC_AwakenTransformationBurningTimeEnd notice)
    {
        if (notice.result != E_RESULT.SUCCESSED)
            OnTransformationFailed(notice.result);
        else if (TryGetPlayer(out var player))
            player.AwakenTransformState = State.NONE;
    }

    /// <summary>Back to the usual body at once, without a burning time.</summary>
    public static void AwakenTransformEndByForce()
    {
        if (!TryGetPlayer(out var player))
            return;

        Gauge.AwakentransformCurGauge = 0;
        (player.IsCancelAwakenTransform, player.AwakenTransformState) = (true, State.ON_BURNING);
        // The burning state and the cancel flag hold only during this call, which can read them;
        // afterwards the state is NONE, so no burning time follows.
        player.AwakenTransformEnd();
        (player.IsCancelAwakenTransform, player.AwakenTransformState) = (false, State.NONE);
        Gauge.CoolTimeInitialize();
    }

    public static void SC_AwakenTransformationState(SC_AwakenTransformationState notice)
    {
        if (CharacterManager.instance.GetCharacterObject(notice.charNo) is var character && !character.Exists())
            return;

        var before = character.AwakenTransformState;
        character.AwakenTransformState = notice.state;
        if (character.CharacterType == CharacterTypes.NetPlayer)
        {
            ShowOtherPlayersState(character, before);
        }
        else if (character.CharacterType == CharacterTypes.Player)
        {
            if (notice.state != before)
                AdoptOwnState(character, before);
            // Written even if the state is unchanged, since the end time alone may differ.
            Gauge.AwakenTransformEndServerTime = notice.endServerTime;
        }
    }

    public static void SC_AwakenTransformationBeginHost(SC_AwakenTransformationBeginHost notice)
    {
        if (notice.result == E_RESULT.SUCCESSED)
            OnSC_AwakenTransformationHost(notice.actorId, notice.skillPreset, notice.statusData, begin: true);
    }

    public static void SC_AwakenTransformationEndHost(SC_AwakenTransformationEndHost notice)
    {
        if (notice.result == E_RESULT.SUCCESSED)
            OnSC_AwakenTransformationHost(notice.actorId, notice.skillPreset, notice.statusData, begin: false);
    }

    public static void SC_AwakenTransformationGauge(SC_AwakenTransformationGauge notice)
    {
        // The maximum comes first because writing the gauge calls the listeners, who may compare
        // the two.
        Gauge.AwakentransformMaxGauge = notice.max;
        Gauge.AwakentransformCurGauge = notice.gauge;
        Gauge.AwakenTransformCurServerGague = notice.gauge;
        Gauge.CanAwakenTransformMap = notice.isSupportGaugeMap;
    }

    private static void OnSC_AwakenTransformationHost(uint actorId, SkillPreset skillPreset, StatusList statusData, bool begin)
    {
        if (ActorManager.instance.Get(actorId) is var actor && !actor.Exists())
            return;

        actor.UpdateStatus(statusData);
        if (actor is not CharacterObject character)
            return;

        character.CharacterData.SetSkillPreset(skillPreset, statusData);
        character.Controllers.BController.UpdateData(false);
        if (!begin)
            return;
        // A character not yet known to be transforming has missed the change, so it is set to
        // transformed and started here. One already under way only has to be completed, and only
        // if its parts are enabled.
        if (!UtilCode.IsAwakenTransformationIncludeWaitingSkill(character.AwakenTransformState))
        {
            character.AwakenTransformState = State.ON_TRANSFORMED;
            character.AwakenTransformStart();
        }
        else if (character.m_enabledParts)
        {
            character.CompleteTransformation();
        }
    }

    private static void ShowOtherPlayersState(CharacterObject character, State before)
    {
        // From ON_TRANSFORMED to ON_BURNING the transformation is ended, and the later step to
        // NONE does nothing more. A character that goes straight from ON_CHANGING to NONE is ended
        // at once.
        if (character.AwakenTransformState == State.ON_CHANGING)
            character.AwakenTransformStart();
        else if (character.AwakenTransformState == State.ON_BURNING || character.AwakenTransformState == State.NONE && before is not (State.NONE or State.ON_BURNING))
            character.AwakenTransformEnd();
    }

    private static void AdoptOwnState(CharacterObject player, State before)
    {
        if (UtilCode.IsAwakenTransformationIncludeWaitingSkill(before) && !UtilCode.IsAwakenTransformationIncludeWaitingSkill(player.AwakenTransformState))
            player.AwakenTransformEnd();
        player.IsCancelAwakenTransform = false;
        player.Controllers.BController.UpdateData(false);
        player.Controllers.ActiveSkillController.InitSkillCoolDownTime();
        if (PacketFlow.TryGetScreen<UI_PlayActionButtons>(out var buttons))
            buttons.UpdateSlotPad();
        if (player.Controllers.BController is PlayerController controller)
            controller.UpdateGameCommandTranslator();
    }

    private static bool TryGetPlayer(out CharacterObject player) => (player = CharacterManager.instance.Player!).Exists();

    private static void OnTransformationFailed(E_RESULT result)
    {
        // A cancellation has to undo what was begun, while other failures change no state here and
        // only show the message.
        if (result == Cancelled)
            AwakenTransformEndByForce();
        else
            ShowTransformationFailure();
    }

    private static void ShowTransformationFailure()
    {
        if (PacketFlow.TryGetScreen<UI_Alarm_Message>(out var alarm))
            alarm.AddMessage(TextEnum.FAILED_SKILL_FAILED_NO_SKILL.Text(), true);
    }
}
