using Engine;

/// <summary>Takes the colour from the picture on its object while it is enabled.</summary>
[Addition]
public sealed class UIGrayscale : BComponent
{
    protected override void WhenEnabled() => Show(1);

    protected override void WhenDisabled() => Show(0);

    private void Show(float greyscale)
    {
        if (Owner.Get<Graphic>() is var picture && picture.Exists())
            picture.Greyscale = greyscale;
    }
}

/// <summary>Moves the band of light over all pictures on its object and below; clips and tweens drive it.</summary>
[Addition]
public sealed class UIBlingEffectPropertyAdapter : BComponent
{
    private Graphic[] pictures = [];
    private float shown;

    public float factor;

    /// <summary>Takes in pictures that were added later.</summary>
    public void ConnectMaterial()
    {
        pictures = Owner.GetAllBelow<Graphic>();
        Show();
    }

    protected override void WhenStarted() => ConnectMaterial();

    protected override void EachFrame()
    {
        if (factor != shown)
            Show();
    }

    private void Show()
    {
        shown = factor;
        foreach (var picture in pictures)
        {
            if (picture.Exists())
                picture.Factor = factor;
        }
    }
}
