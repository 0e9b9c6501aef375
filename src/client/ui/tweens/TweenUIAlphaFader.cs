using Engine;

/// <summary>One way of a value, where the records with a name for each type don't fit.</summary>
public sealed class TweenParam<T>
{
    public float Duration { get; set; } = 1;
    public float Delay { get; set; }
    public Ease Ease { get; set; } = Ease.Linear;
    public T Value { get; set; } = default!;
}

/// <summary>Brings the alpha of any element from one value back to that at rest.</summary>
public sealed class TweenUIAlphaFader
{
    public TweenParam<float> OpenParam { get; set; } = new();
    public TweenParam<float> CloseParam { get; set; } = new();
    public float DefaultAlpha { get; set; } = 1;

    public void Open(SceneObject target)
    {
        var group = target.Get<Group>();
        if (!group.Exists())
            group = target.Add<Group>();
        group.Alpha = OpenParam.Value;
        group.FadeTo(DefaultAlpha, OpenParam.Duration).Delayed(OpenParam.Delay).Eased(OpenParam.Ease);
    }
}
