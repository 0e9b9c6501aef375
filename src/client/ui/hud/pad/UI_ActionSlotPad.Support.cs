/*
 * Runs the buttons with which players call one another for help. A timer started in
 * InitSupportButtons calls UpdateSupportRequest each second, which picks the buttons to show from
 * the server's clock, the field boss state and any received summons. Another player's call arrives
 * in OnSupportRequested, which stores its expiry and caller; OnClick_SupportResponse makes that
 * caller the target of the return. The recall of a guild war or siege has its own button and
 * cool-down but sends the same request.
 */
using Engine;

// Calls for help: against a field boss, from a friend, and the recall of a guild war or siege.
public sealed partial class UI_ActionSlotPad
{
    private const float NoticeFadeSeconds = 0.5f;
    private const float NoticeSeconds = 3;

    /// <summary>Until when another player's call can be answered, on the server's clock.</summary>
    private DateTime supportResponseExpireTime;
    /// <summary>
    /// Set together with supportResponseExpireTime, so a newer call replaces the older one as a
    /// whole.
    /// </summary>
    private long supportRequestCharacterNumber;

    public Button supportRequestButton;
    public Button supportResponseButton;
    public Group supportRequested;
    public Label supportRequestedText;
    public Button m_receivedSummonButton;
    [Optional] public SceneObject? m_GuildWarSummonRequestButton;
    public SnapFillImage m_GuildWarSummonRequestColltime;

    private static DateTime SupportAvailableDate => UserDataStorage.AccountInfo.Value.m_fieldBossSupportInfo.m_supportAvaliableDate;

    /// <summary>In seconds. Nothing remains, not even 0, where there is no recall.</summary>
    private static (float? Remaining, float Length) RecallCoolTime =>
        Scene.IsGuildWarScene() ? (GuildWarManager.instance.RecallCoolRemainTime, GuildWarManager.instance.RecallCooltime)
        : Scene.IsSiegeWarScene() ? (SiegeManager.instance.RecallCoolRemainTime, SiegeManager.instance.RecallCooltime)
        : (null, 0);

    /// <summary>A friend's call has come, or has gone.</summary>
    public void UpdateSummonButton() => UpdateSupportRequest();

    public void OnClick_SupportRequest() => AskToCallForHelp(TextEnum.MESSAGE_UI_ActionSlotPad_03);

    public void OnClick_SupportResponse()
    {
        StopTracing();
        // The var pattern matches null too, so a missing boss is treated like a dead one.
        if (FieldManager.instance.FieldBoss is var boss && (!boss.Exists() || boss.Controllers.LivingObjectUtilityController.IsDead()))
        {
            UI_BMessageBox.Show(TextEnum.MESSAGE_FIELDBOSS_SUPPORT_LIMIT);
            return;
        }

        if (Return is { } returning)
        {
            (returning.IsEnabled, returning.TargetCharacterNumber) = (true, supportRequestCharacterNumber);
            // If the return cannot begin, the expiry is left alone, so the call can still be
            // answered until it runs out.
            if (!returning.BeginReturn(ReturnController.TransportModes.Support))
            {
                UI_Alarm_Message.Warn(TextEnum.MESSAGE_USER_CALL_16);
                return;
            }
        }
        // The response button shows only while the expiry lies after now, so setting it to now
        // hides the button at once.
        supportResponseExpireTime = ServerNow;
        UpdateSupportRequest();
    }

    public void OnClickSummonButton()
    {
        if (PartyManager.instance.HasMatchingTypeSquad || Scene.IsPlayerBattleMode)
        {
            UI_Alarm_Message.Warn(TextEnum.MESSAGE_USER_CALL_16);
        }
        else if (Scene.ReceivedSummonPacket is { } call)
        {
            Scene.FollowUser(
                call.reqUserServerIndex, call.reqUserNo, call.reqCharNo, call.reqUserNick, call.mapIndex, call.fieldJoinType,
                (int)call.reqHostDisplayIndex, call.reqHostFieldSn, true);
        }
    }

    public void ShowGuildRecallButton()
    {
        var (remaining, length) = RecallCoolTime;
        m_GuildWarSummonRequestButton.ShowIf(remaining.HasValue);
        // The fill is the share still to wait: 30 of 120 seconds gives 0.25. A length of 0 gives 0
        // instead of a division by zero.
        if (remaining is { } seconds)
            m_GuildWarSummonRequestColltime.SnapFillAmount = length > 0 ? Math.Clamp(seconds / length, 0, 1) : 0;
    }

    public void OnClick_GuildWarRecallRequest()
    {
        // Outside both kinds of war Remaining is null, and null == 0 is false, so the click does
        // nothing there, nor while some cool-down is left.
        if (RecallCoolTime.Remaining == 0)
            AskToCallForHelp(TextEnum.UI_BattleField_Result_Boss_6);
    }

    private static void AskToCallForHelp(TextEnum question) =>
        UI_BMessageBox.ShowOkCancel(TextEnum.PVP_OK, question).OnOK = PacketFlow.Send_CS_RequestHelpToComeHere;

    private void InitSupportButtons()
    {
        WhileShown.Add(() => PacketFlow.OnRecvSupportRequest += OnSupportRequested, () => PacketFlow.OnRecvSupportRequest -= OnSupportRequested);
        if (GameAppPrePlay.IsPrePlay)
            return;

        // Prepares the tooltip test in UpdateSupportRequest. Support available for 5 minutes shows
        // the button now, so no tooltip follows; support available for 20 seconds leaves it
        // hidden, and the update below announces it if a request is allowed.
        supportRequestButton.ShowIf((ServerNow - SupportAvailableDate).TotalMinutes > 1);
        supportResponseButton.ShowIf(false);
        m_GuildWarSummonRequestButton.ShowIf(false);
        supportRequested.ShowIf(false);
        Every(1, 1, UpdateSupportRequest);
        UpdateSupportRequest();
    }

    private void UpdateSupportRequest()
    {
        if (GameAppPrePlay.IsPrePlay)
            return;

        var isSummoned = Scene.ReceivedSummonPacket is not null;
        m_receivedSummonButton.ShowIf(isSummoned);
        // A received summons outranks field boss support, so both support buttons give way to it.
        if (isSummoned || !FieldManager.instance.IsAllowFieldBossSupport)
        {
            UserDataStorage.ChannelInfo.Value.RequestFirstAlarm();
            supportResponseButton.ShowIf(false);
            supportRequestButton.ShowIf(false);
            return;
        }

        var isResponding = supportResponseExpireTime > ServerNow;
        var canRequest = FieldManager.instance.AllowFieldBossBattle && SupportAvailableDate < ServerNow && !isResponding;
        supportResponseButton.ShowIf(isResponding);
        // Must come before ShowIf: the tooltip marks the change from hidden to shown, which can no
        // longer be seen once the button is active.
        if (canRequest && !supportRequestButton.Owner.Active)
            ShowSupportTooltip(TextDataTable.instance.GetText(TextEnum.MESSAGE_UI_ActionSlotPad_02));
        supportRequestButton.ShowIf(canRequest);
    }

    private void OnSupportRequested(DateTime expireTime, bool playersRequest, long requestCharacterNumber)
    {
        // The player's own request only refreshes the buttons, and so does another's call while a
        // summons is waiting; neither is stored.
        if (!playersRequest && Scene.ReceivedSummonPacket is null)
        {
            if (expireTime < ServerNow)
                return;

            (supportResponseExpireTime, supportRequestCharacterNumber) = (expireTime, requestCharacterNumber);
            var caller = CharacterManager.instance.GetCharacterObject(requestCharacterNumber);
            ShowSupportTooltip((caller.Exists() ? caller.CharacterData.CharacterNick : "") + TextDataTable.instance.GetText(TextEnum.MESSAGE_UI_ActionSlotPad_01));
        }
        UpdateSupportRequest();
    }

    private void ShowSupportTooltip(string text)
    {
        supportRequestedText.Text = text;
        supportRequested.ShowIf(true);
        // Stops an earlier notice, so that its fades do not work against this one. The new one
        // fades in until 0.5 seconds, fades out from 3 to 3.5 and is then hidden.
        Tweens.StopOn(supportRequested);
        supportRequested.Alpha = 0;
        Tweens.Sequence()
            .Insert(0, supportRequested.DOAlpha(1, NoticeFadeSeconds))
            .Insert(NoticeSeconds, supportRequested.DOAlpha(0, NoticeFadeSeconds))
            .On(supportRequested)
            .WhenComplete(() => supportRequested.ShowIf(false));
    }
}
