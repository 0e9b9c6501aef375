using Engine;

/// <summary>Shows, for a set time, the one of several tweened banners that stands for a result.</summary>
public abstract class SequenceSwitcher<T> : BComponent
{
    [Record]
    public abstract class SwitchContext
    {
        public float ShowDuration = 3;

        public abstract T Type { get; }
        public abstract TweenUI_Sequence Item { get; }
    }

    private TweenUI_Sequence? m_Sequence;

    /// <summary>A banner has closed.</summary>
    public XAction Completed { get; } = new();

    protected abstract int Count { get; }

    /// <summary>A result without a banner shows nothing and never completes.</summary>
    public void UpdateView(T result)
    {
        for (var i = 0; i < Count; i++)
        {
            var context = GetAt(i);
            if (!EqualityComparer<T>.Default.Equals(context.Type, result))
                continue;

            m_Sequence = context.Item;
            m_Sequence.Owner.Active = true;
            m_Sequence.DOOpen().AppendPause(context.ShowDuration).WhenComplete(Close);
            return;
        }
    }

    public void Close()
    {
        if (m_Sequence.Exists())
            m_Sequence.DOClose().WhenComplete(Completed.DoEach);
    }

    protected abstract SwitchContext GetAt(int index);
}
