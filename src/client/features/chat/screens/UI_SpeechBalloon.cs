using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Engine;

/// <summary>What an actor said last, over his head for a few seconds.</summary>
[PlainTemplate(false)]
public sealed class UI_SpeechBalloon : UIBase
{
    private const float Margin = 10, BelowHead = -0.2f, GaugeOfBoss = 140;

    /// <summary>How much higher than the balloon's root the name stands in the middle of the picture.</summary>
    private const float UsualRise = 12;

    /// <summary>From this height on, in metres, a speaker is a boss who towers above the screen.</summary>
    private const float Giant = 3;
    private static readonly Color OwnColor = Color.FromRgb(0xA57948).WithAlpha(0.9f), OtherColor = Color.FromRgb(0x4FA300).WithAlpha(0.9f);

    private readonly TickTimer m_lifeTick = new();
    private LivingObject? m_targetObject;
    private float m_CullingDistance = 100;
    private bool m_isLowered;

    public Image m_imgBack, m_imgArrow;
    public ChatTextBox m_txtMessage;

    /// <summary>There is no room for it above the speaker's name plate.</summary>
    public bool CoversName => m_isLowered && m_imgBack.Owner.Active;

    public static bool CanSpeak([NotNullWhen(true)] LivingObject? actor) => actor.Exists() && actor.Owner.Active;

    public void Init(LivingObject speaker) => (m_targetObject, speaker.SpeechBalloon) = (speaker, this);

    public void ShowMessage(ChatClass chat, float duration)
    {
        m_txtMessage.SetMessage(chat);
        m_imgBack.Box.Size = m_txtMessage.rectTransform.Size + new Vector2(2 * Margin);
        m_imgArrow.Color = m_imgBack.Color = m_targetObject!.IsPlayer() ? OwnColor : OtherColor;
        m_lifeTick.SetTimer(duration);
        m_CullingDistance = ClientConfigDataTable.instance.FindFloatValue(ClientConfigData.Keys.SPEECH_BALLOON_CULLING_DISTANCE, m_CullingDistance);
        CheckVisible();
    }

    public void Pop()
    {
        if (m_targetObject.Exists())
            m_targetObject.SpeechBalloon = null;
        (m_targetObject, Enabled) = (null, false);
        Close();
    }

    protected override void EachLateFrame()
    {
        if (m_lifeTick.Tick() || !CanSpeak(m_targetObject))
            Pop();
        else
            CheckVisible();
    }

    private void CheckVisible() => m_imgBack.Owner.Active = m_imgArrow.Owner.Active = FollowSpeaker();

    /// <summary>False when he is behind the camera or too far from the player, or when the balloon would lie on the play screen.</summary>
    private bool FollowSpeaker()
    {
        if (CameraController.instance is var cameras && (!cameras.Exists() || !cameras.CameraComponent.Exists()))
            return false;

        var head = UtilCode.UI.GetGaugeBarWorldPosition(m_targetObject!, BelowHead);
        var (canvas, balloon) = (UIManager.instance.canvas2DNode, m_imgBack.Box);
        var seen = UtilCode.UI.CalcViewPort(cameras.CameraComponent, head, canvas, rectTransform);

        // A giant speaks below his gauge and the states under it. So low, the words of somebody in the distance would cover him.
        var top = m_targetObject!.ColliderHeight < Giant ? Margin : GaugeOfBoss;
        var highest = canvas.Size.Y - top - balloon.Place.Y - balloon.Size.Y;
        // The closer to the camera, the higher.
        var rise = (cameras.CameraComponent.WorldToViewport(head - new Vector3(0, BelowHead, 0)).Y - seen.Y) * canvas.Size.Y;
        var wanted = rectTransform.Place.Y + MathF.Max(0, rise - UsualRise);
        (m_isLowered, rectTransform.Place) = (highest < wanted, rectTransform.Place with { Y = MathF.Min(wanted, highest) });
        return seen.Z >= 0 && !HidesNames.IsAt(balloon.AreaOnScreen(balloon.Rect))
            && PlayerSide.Actor is var player && player.Exists()
            && Vector3.Distance(player.Owner.Position, m_targetObject!.Owner.Position) <= m_CullingDistance;
    }
}
