using System.Numerics;
using Engine;

/// <summary>Makes way for a screen: hidden while that is open, and back when it has closed.</summary>
[Addition]
public sealed class UIHider : BComponent
{
    public enum HideTypes
    {
        Alpha = 0,
        Position = 1,
    }

    private bool isHidden;
    private float m_LastAlpha = 1;
    private bool m_Interactable = true;
    private bool m_BlocksRaycasts = true;
    private Vector2 m_LastAnchoredPosition;

    public HideTypes m_HideType;
    [Optional] public Group? m_CanvasGroup;

    /// <summary>The object of the screen that it makes way for.</summary>
    public string m_TargetUIName = "UI_GameResult_Popup(Clone)";
    public float m_Duration = 0.3f;

    public void OnOpenUi(string uiName)
    {
        if (uiName != m_TargetUIName || isHidden)
            return;

        isHidden = true;

        // It may still be on its way back from the last time.
        if (m_CanvasGroup.Exists())
            Tweens.StopOn(m_CanvasGroup, complete: true);
        Remember();
        if (m_HideType == HideTypes.Position)
        {
            rectTransform.Place = UIManager.INVALID_POSITION;
        }
        else if (m_CanvasGroup.Exists())
        {
            m_CanvasGroup.TakesInput = m_CanvasGroup.TakesHits = false;
            m_CanvasGroup.FadeTo(0, m_Duration);
        }
    }

    public void OnCloseUi(string uiName)
    {
        if (uiName != m_TargetUIName || !isHidden)
            return;

        isHidden = false;

        // Who wrote here could finish his line unseen. The keys are the hero's again.
        if (CanvasSystem.Running?.Pointers is { } pointers && pointers.Selected.IsIn(Owner))
            pointers.Select(null);
        if (m_HideType == HideTypes.Position)
        {
            rectTransform.Place = m_LastAnchoredPosition;
        }
        else if (m_CanvasGroup.Exists())
        {
            Tweens.StopOn(m_CanvasGroup);
            (m_CanvasGroup.TakesInput, m_CanvasGroup.TakesHits) = (m_Interactable, m_BlocksRaycasts);
            m_CanvasGroup.FadeTo(m_LastAlpha, m_Duration);
        }
    }

    protected override void WhenCreated()
    {
        if (!m_CanvasGroup.Exists())
            m_CanvasGroup = Owner.Get<Group>();
        Remember();
        WhileAlive.Add(UIManager.instance.OnOpenUi, OnOpenUi);
        WhileAlive.Add(UIManager.instance.OnCloseUi, OnCloseUi);
    }

    protected override void WhenStarted()
    {
        if (UIManager.instance.GetLoadedUI<UI_GameResult_Popup>() is var result && result.Exists())
            OnOpenUi(result.Owner.Name);
    }

    private void Remember()
    {
        m_LastAnchoredPosition = rectTransform.Place;
        if (m_CanvasGroup.Exists())
            (m_LastAlpha, m_Interactable, m_BlocksRaycasts) = (m_CanvasGroup.Alpha, m_CanvasGroup.TakesInput, m_CanvasGroup.TakesHits);
    }
}
