/// <summary>A screen on its way.</summary>
public sealed class UIFrameRequest : ResourceRequest<UIFrame>
{
    public UIFrameRequest(string path, XAction<string, UIBase>.Func? onComplete) : base(path)
    {
        if (onComplete is not null)
            OnComplete.Add(onComplete);
    }

    /// <summary>Called with the template's path and the new screen.</summary>
    public XAction<string, UIBase> OnComplete { get; } = new();
}
