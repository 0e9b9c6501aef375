using Engine;

/// <summary>Base of the game's screens and widgets.</summary>
public abstract class BComponent : Component
{
    private Subscriptions? m_whileShown, m_whileAlive;

    /// <summary>Its rectangle; missing on an object that has none.</summary>
    public Box rectTransform => (Owner.Placement as Box)!;

    /// <summary>What it listens to until it is switched off.</summary>
    protected Subscriptions WhileShown => m_whileShown ??= new();

    /// <summary>What it listens to until it is destroyed.</summary>
    protected Subscriptions WhileAlive => m_whileAlive ??= new();

    public virtual void SetActiveObject(bool value) => Owner.Active = value;

    public void DestroyOwnObject() => Owner.Destroy();

    protected sealed override void BeforeDisabled() => m_whileShown?.Clear();

    protected sealed override void BeforeDestroyed() => m_whileAlive?.Clear();
}

/// <summary>Hides by its group's alpha, if it has one, and so stays active and keeps its layout.</summary>
public abstract class BComponent_CanvasGroup : BComponent
{
    [Optional] public Group? m_CanvasGroup;

    public float CanvasGroupAlpha
    {
        get => m_CanvasGroup.Exists() ? m_CanvasGroup.Alpha : 0;
        set
        {
            if (m_CanvasGroup.Exists())
                m_CanvasGroup.Alpha = value;
        }
    }

    public override void SetActiveObject(bool value)
    {
        if (!m_CanvasGroup.Exists())
        {
            base.SetActiveObject(value);
            return;
        }

        m_CanvasGroup.Alpha = value ? 1 : 0;
        m_CanvasGroup.TakesInput = value;
    }
}
