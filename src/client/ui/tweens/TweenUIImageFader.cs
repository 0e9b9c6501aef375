using System.Numerics;
using Engine;

/// <summary>Lets an area pulse, once or until it is stopped.</summary>
public sealed class TweenUIImageFader : BComponent
{
    private Tween? tweener;

    /// <summary>From the first alpha of the value to the second.</summary>
    public TweenParam_Vector2 OpenParam;
    public TweenParam_Vector2 CloseParam;
    public Image flashImage;
    public Group canvasGroup;
    public bool isLoop;

    /// <summary>Covers its parent.</summary>
    public void Initialize()
    {
        rectTransform.Cover();
        Owner.LocalScale = Vector3.One;
    }

    public void Play() => Open();

    public void Open()
    {
        // The end of an older pulse would hide this one.
        tweener?.WhenComplete(null).Stop();
        canvasGroup.Alpha = OpenParam.Value.X;
        tweener = canvasGroup.FadeTo(OpenParam.Value.Y, OpenParam.duration).Eased(OpenParam.ease).WhenComplete(Close);
        if (isLoop)
            tweener.Looped(Tween.Endless, LoopKind.BackAndForth);
    }

    public void Close() => tweener = canvasGroup.FadeTo(0, CloseParam.duration).Eased(CloseParam.ease).WhenComplete(Hide);

    public void Stop() => ForceClose();

    public void ForceClose()
    {
        var running = tweener;
        tweener = null;
        running?.WhenComplete(null).Stop();
        Hide();
    }

    public void SetSprite(Sprite? faderSprite) => flashImage.Sprite = faderSprite;

    private void Hide()
    {
        isLoop = false;
        Owner.Active = false;
    }
}
