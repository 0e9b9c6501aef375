using Engine;

/// <summary>A screen that cannot wait: its time runs out, or the player cannot go on without it. It opens in a fight, too.</summary>
public interface IHasDeadline
{
    bool HasDeadline => true;
}

// What matters more than a window: a fight, a death, a call, and the question whether to leave. What the game has opened steps aside for them.
public sealed partial class OpeningQueue
{
    /// <summary>
    /// A fight lasts for so long after its last blow or, if nobody is left, for the moment until the next enemy is there. A talk waits for its end no longer
    /// than that.
    /// </summary>
    private const float FightSeconds = 5, CalmSeconds = 1.5f, TalkPatience = 10;

    private float m_talkWait, m_talkAskedTime = float.MinValue, m_lastSteeredTime = float.MinValue, m_lastBusyTime = float.MinValue;

    /// <summary>The player does not answer what he is asked. Nobody does it for him, and automatic play goes on.</summary>
    public bool IsUnanswered { get; private set; }

    /// <summary>They come back before anything else opens.</summary>
    private bool m_isAnythingAside;

    /// <summary>The living enemy with whom the player has just exchanged blows.</summary>
    public static LivingObject? Opponent => Blows?.FindOpponent(FightSeconds);

    public static bool IsInFight => IsStruck || Blows?.HasFought(CalmSeconds) == true;

    /// <summary>A talk takes the first moment without it: between many enemies there may be no longer one.</summary>
    public static bool IsStruck => Opponent.Exists() || Blows is not null && SceneManager.instance.IsPlayerBattleMode;

    /// <summary>
    /// The game speaks to the player, or would do so if there were no fight. Automatic play then stands still, and only strikes back. Behind menus that the
    /// player has opened himself it goes on.
    /// </summary>
    public bool IsSpeaking { get; private set; }

    /// <summary>On a vehicle, those that it takes and deals.</summary>
    private static AggroController? Blows => PlayerSide.Actor is var actor && actor.Exists() ? actor.Controllers?.AggroController : null;

    private static bool IsLeaveAsked => EndingBanner.IsOpen || UI_Exit_Popup.IsShow();

    /// <summary>
    /// The player sees for himself why he needs the field: he steers or strikes by hand, a boss or another player fights him, or he has lost half of his health.
    /// </summary>
    public bool NeedsField => Clock.UnscaledTime - m_lastSteeredTime < CalmSeconds || IsInFight && IsPlayedByHand || IsInDanger;

    /// <summary>A boss or another player fights him, or he has lost half of his health.</summary>
    public static bool IsInDanger => Blows?.FindOpponent(FightSeconds, IsDangerous).Exists() == true
        || IsStruck && CharacterManager.instance.Player!.LivingData.HealthRatio < 0.5f;

    private static bool IsPlayedByHand => PlayerSide.IsBoarding || PlayerController.TryGetCurrent(out var player) && !player.PlaysByItself;

    private bool IsTalkWaiting => Clock.Frame <= m_talkFrame + 1;

    /// <summary>No talk begins now.</summary>
    private bool IsTalkHeld => IsStruck && m_talkWait < TalkPatience;

    /// <summary>The player has opened a page or window himself: what comes up there belongs to it.</summary>
    public static bool IsInOwnMenu(UIFrame? except = null)
    {
        if (!UIManager.instance.Exists())
            return false;
        if (UIManager.instance.PageController is { PageCount: > 1, CurrentPage.IsWanted: true })
            return true;

        using var scope = new ListPoolScope<UIFrame>(out var frames);
        UIManager.instance.GetShown(frames, static frame => frame.IsWindow && frame.IsWanted && frame.UIBase is not (UI_Exit_Popup or UI_EventSay));
        return frames.Count > 1 || frames.Count == 1 && frames[0] != except;
    }

    /// <summary>A friend calls, or another question that answers itself when its time is over. Another map would take it before that.</summary>
    public static bool IsInvited => UIManager.instance.IsAnyShown(static frame => frame.UIBase is UI_BMessageBox { IsQuestion: true, IsTimed: true }
        or UI_BMessageBox_PartyInvite_Preset or UI_GenocideDungeonEnterRecv or UI_SiegeSkirmish_Invite);

    /// <summary>
    /// The player is there, and grows, dyes or writes something, has many boxes opened, or is busy in any other window. He may have to choose between old and new
    /// options, or to take a colour. Another map would close that, and what he has paid for, chosen or written would be gone.
    /// </summary>
    public static bool HasUnfinishedWork => !GameApp.instance.BreakTimeManager.IsResting
        && (IsInvited || PacketFlow.TryGetScreen<UI_CharacterInfo>(out var bag) && bag.ItemDev.Exists() || UI_CharacterInfo.GetAutoOpenMode() || UIManager.instance.PageController.IsHairDyePage()
            || UIManager.instance.IsAnyShown(static frame => frame.UIBase is IHoldsStatusGrowth { HoldsStatusGrowth: true } and not INotice, orHidden: true)
            || UIManager.instance.IsAnyShown(static frame => frame.IsWindow && frame.IsInUse)
            || PacketFlow.TryGetScreen<UI_BMessageBox_Write>(out _) || PacketFlow.TryGetScreen<UI_BMessageBox_Input>(out _));

    /// <summary>Before the picture is drawn, so that nothing flashes up.</summary>
    public void OnLateFrame()
    {
        if (!UIManager.instance.Exists() || !SceneManager.instance.Exists())
            return;

        if (PlayerController.TryGetCurrent(out var player) && player.IsManualMoving || PlayerSide.VehicleController is var driver && driver.Exists() && driver.IsManualMoving)
            m_lastSteeredTime = Clock.UnscaledTime;
        if (IsUnanswered && IsTalkWaiting)
            LeaveQuestions();
        // One that the quest itself asks stays: nothing goes on without the answer.
        var isTalkDue = IsUnanswered && (IsTalkWaiting || QuestManager.instance.ContainQuestEvent());
        var (isInFight, needsField) = (IsInFight, NeedsField);
        if (isInFight && player.Exists())
            player.CloseUnreadPage();
        using var scope = new ListPoolScope<UIFrame>(out var frames);
        UIManager.instance.GetShown(frames, static frame => IsOpenedByGame(frame) || IsOvertakenByDeath(frame));
        var isTalk = frames.Exists(static frame => frame.UIBase is UI_EventSay);
        // Who strikes back does not ask for it meanwhile.
        m_talkWait = IsStruck && (isTalk || Clock.UnscaledTime - m_talkAskedTime < FightSeconds) ? m_talkWait + Clock.UnscaledDelta : 0;

        var pages = UIManager.instance.PageController;
        var (makesRoom, isInOwnMenu) = (IsPlayerDead || IsLeaveAsked || OfferPlate.IsShown, IsInOwnMenu());
        var isTalking = QuestManager.instance.IsRewardOrOfferShown || frames.Exists(static frame => frame.UIBase is UI_EventSay && !frame.IsAside);
        if (IsPlayerDead || isInFight || needsField)
            m_lastBusyTime = Clock.UnscaledTime;
        // What he had open himself does not come back before the enemies around him have had time to strike.
        var isOwnHeld = makesRoom || isInOwnMenu || isTalking || isTalkDue || IsWatching || Clock.UnscaledTime - m_lastBusyTime < FightSeconds;
        var isSpeaking = pages.IsAside && !IsUnanswered;
        m_isAnythingAside = pages.IsAside && !isTalkDue;
        foreach (var frame in frames)
        {
            var isLeft = frame.IsAside && (isTalkDue || isTalking) && IsPatientQuestion(frame);
            // A call is back at once: on automatic play there is always a fight.
            if (frame.UIBase is IHasDeadline { HasDeadline: true })
                frame.StepAside(isLeft);
            // The reward of the story has the screen for itself until it is closed, and would wait for that out of view.
            else if (frame.subLayer != UIFrame.SubLayer.PAGE)
                frame.StepAside(isLeft || IsPlayerDead && (frame.IsAside || frame.IsWanted && !IsWatching) || (frame.IsWanted ? frame.IsAside && isOwnHeld : !IsWatching && IsHeld(frame)));
            else if (IsOvertakenByDeath(frame))
                pages.StepAside();
            m_isAnythingAside |= frame.IsAside && !isLeft;
            isSpeaking |= !IsUnanswered || !IsQuestion(frame);
        }
        if (!isOwnHeld)
            pages.ComeBack();
        IsSpeaking = !isInOwnMenu && (isSpeaking || IsTalkWaiting && IsAtPlay || isInFight && NextWindow >= 0 && CanOpenWindowAfterFight);

        // Nothing comes back into a menu.
        bool IsHeld(UIFrame frame) => makesRoom || frame.IsAside && isInOwnMenu || (frame.UIBase is UI_EventSay ? IsTalkHeld && needsField
            : needsField || isInFight && frame.UIBase is UI_BMessageBox { InPassing: not null } || frame.IsAside && (isInFight || pages.IsAside && !isTalkDue));
    }

    /// <summary>They wait out of view until the player is back, and the quest goes on. So do the pages below them.</summary>
    private static void LeaveQuestions()
    {
        using var scope = new ListPoolScope<UIFrame>(out var questions);
        UIManager.instance.GetShown(questions, static frame => !frame.IsAside && IsPatientQuestion(frame));
        if (questions.Count == 0)
            return;

        UIManager.instance.PageController.StepAside();
        questions.ForEach(static question => question.StepAside(true));
    }

    /// <summary>It stays until it is answered, also a call to a battle.</summary>
    private static bool IsPatientQuestion(UIFrame frame) =>
        frame.UIBase is UI_BMessageBox { IsQuestion: true, IsTimed: false } or UI_PolishingOptionChange_Popup { IsUndecided: true };

    private static bool IsDangerous(LivingObject enemy) => enemy is CharacterObject or MonsterObject { MobType: E_MOB_TYPE.BOSS or E_MOB_TYPE.FIELD_BOSS };

    /// <summary>It was open already, or was on its way to him, when he was shown the ways back to life.</summary>
    private static bool IsOvertakenByDeath(UIFrame frame) => frame.IsWindow && frame.UIBase is not (IHasDeadline { HasDeadline: true } or UI_Exit_Popup)
        && PacketFlow.TryGetScreen<UI_GameResult_Popup>(out var death) && frame.IsAskedBefore(death.uiFrame);

    /// <summary>In a talk and with a quest's reward the game speaks, also to whoever has asked for them. The reward lies on the layer of cut-scenes.</summary>
    private static bool IsOpenedByGame(UIFrame frame) => frame.IsAside || frame.UIBase is not IHasDeadline { HasDeadline: true }
        && (frame.UIBase is UI_Quest_Reward_Edit || frame.IsWindow && (!frame.IsWanted || frame.UIBase is UI_EventSay));
}
