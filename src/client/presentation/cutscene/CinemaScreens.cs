using Engine;

/// <summary>The letterbox bars of a cut-scene. While they are there, the back key skips or does nothing.</summary>
public sealed class UI_CinemaMask : UIPopupTweenSeq
{
    public override bool Instant => true;

    public override bool OnDownBackButton()
    {
        MovieSceneManager.instance.OnClick_Skip();
        return true;
    }
}

public sealed class UI_CinemaSubtitle : UIPopupTweenSeq
{
    public Label subtitle;

    public override bool Instant => true;

    public string Subtitle
    {
        set => subtitle.Text = value;
    }

    /// <summary>A key without a row leaves the line as it is.</summary>
    public int SubtitleKey
    {
        set
        {
            if (MovieSceneDataTable.instance.GetSubtitleData(value) is { } row)
                Subtitle = row.Subtitle;
        }
    }
}

/// <summary>Tells an editing tool that a field holds a subtitle's key.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SubtitleDrawerAttribute : Attribute;
