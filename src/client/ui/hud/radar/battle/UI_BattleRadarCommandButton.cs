using System.Collections;
using Engine;

namespace Brask.UI.BattleRadar;

/// <summary>Selects what the next click on the radar does. After a ping it counts down until it may be used again.</summary>
public sealed class UI_BattleRadarCommandButton : Component
{
    public Toggle m_Toggle;
    [Optional] public Button? m_NormalButton;
    [Optional] public SceneObject? m_ClickedButton;
    public Label m_TimerText;
    public UI_BattleRadar.CommandType m_CommandType = UI_BattleRadar.CommandType.ForceMove;

    public UI_BattleRadar.CommandType CommandType => m_CommandType;

    /// <summary>With the command and whether it is selected now.</summary>
    public XAction<UI_BattleRadar.CommandType, bool> OnCommandChanged { get; } = new();

    /// <summary>How long a countdown that shows whole seconds stays as it is.</summary>
    public static float UntilWholeSecond(float remainTime) => remainTime % 1 is > 0 and var fraction ? fraction : 1;

    public void OnToggleValueChanged(bool clicked)
    {
        m_NormalButton.ShowIf(!clicked);
        m_ClickedButton.ShowIf(clicked);
        OnCommandChanged.Do(m_CommandType, clicked);
    }

    public void SetButtonBlockRemainTime(float remainTime)
    {
        var isBlocked = remainTime > 0;
        if (isBlocked)
            m_TimerText.Text = $"{MathF.Ceiling(remainTime)}";
        m_TimerText.ShowIf(isBlocked);
        m_Toggle.Interactable = !isBlocked;
        if (m_NormalButton.Exists())
            m_NormalButton.Interactable = !isBlocked;
    }

    /// <summary>Runs the countdown by itself, in real time.</summary>
    public IEnumerator CheckBlockRemainTimeAsync(RemainTime remainTime)
    {
        while (remainTime > 0f)
        {
            SetButtonBlockRemainTime(remainTime);
            RemainTime pause = UntilWholeSecond(remainTime);
            yield return Wait.While(() => pause > 0f);
        }
        SetButtonBlockRemainTime(0);
    }
}
