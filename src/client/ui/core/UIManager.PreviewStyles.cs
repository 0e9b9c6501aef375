using System.Numerics;

// How models are shown on pages: styles set for a class or pet, else a common one.
public sealed partial class UIManager
{
    public CharacterPreviewStyles[] m_FieldInventoryPreviewStyles = [];
    public CharacterPreviewStyles[] m_FieldHairDyePreviewStyles = [];
    public CharacterPreviewStyles[] m_PetInventoryPreviewStyles = [];
    public CharacterPreviewStyles[] m_AwakenCharPreviewStyles = [];
    public CharacterPreviewStyles[] m_SoulItemInventoryStyles = [];
    [Engine.Optional] public PreviewStyles? m_FieldPlazaPreviewStyle;

    /// <summary>The NPC row of the plaza's host.</summary>
    public int m_FieldPlazaCharIndex = 203006;

    public PreviewStyles GetInvenCharStyle(int characterIndex) =>
        StyleOf(m_FieldInventoryPreviewStyles, characterIndex) ?? InventoryStyle();

    public PreviewStyles GetAwakenCharPreviewStyle(int characterIndex) =>
        StyleOf(m_AwakenCharPreviewStyles, characterIndex) ?? StageStyle();

    public PreviewStyles GetSoulItemInventoryStyle(int characterIndex) =>
        StyleOf(m_SoulItemInventoryStyles, characterIndex) ?? TransformedStyle();

    public PreviewStyles GetHairDyeCharStyle(int characterIndex) =>
        StyleOf(m_FieldHairDyePreviewStyles, characterIndex) ?? FaceStyle();

    public PreviewStyles GetPetInventoryStyle(int petIndex) =>
        Array.Find(m_PetInventoryPreviewStyles, style => style.CharacterIndex == petIndex) ?? PetStyle();

    public PreviewStyles GetPlazaPreviewStyle() => m_FieldPlazaPreviewStyle ?? CharacterStyle();

    public PreviewStyles GetSoulAmplifyStyle() => SphereStyle();

    /// <summary>The style of the class itself, else of the nearest one that it advanced from.</summary>
    private static CharacterPreviewStyles? StyleOf(CharacterPreviewStyles[] styles, int characterIndex)
    {
        if (styles.Length == 0)
            return null;

        var lineUp = CharacterDataTable.instance.GetCharacterIndexLineUp(characterIndex);
        for (var i = lineUp.Count - 1; i >= 0; i--)
        {
            if (Array.Find(styles, style => style.CharacterIndex == lineUp[i]) is { } found)
                return found;
        }
        return null;
    }

    private static PreviewStyles CharacterStyle() => new()
    {
        AllowSwipeAngleY = false,
        AllowTouchCharacter = false,
        AllowSmoothCameraMovingAtStart = false,
        AllowSwipeYWithOneFinger = true,
        CameraDistance = new(1.5f, 4, 3),
        SwipeAngleX = new(10, 10, 10),
        SwipeAngleY = new(0, 0, 0),
        ViewCenter = new(0.55f, 0.8f, 0.65f),
        CameraOffset = new(0.25f, 0),
    };

    /// <summary>
    /// Far enough for the whole figure, with a long staff, to stand between the slots, below the name and above the totals.
    /// Its view begins in the middle of the range: from afar the first touch would make it jump there.
    /// </summary>
    internal static PreviewStyles InventoryStyle()
    {
        var style = CharacterStyle();
        (style.CameraDistance, style.ViewCenter) = (new(1.5f, 5.2f, 5.1f), new(0.1f, 1.06f, 0.58f));
        return style;
    }

    /// <summary>Near enough to see the eyes.</summary>
    private static PreviewStyles FaceStyle()
    {
        var style = CharacterStyle();
        (style.CameraDistance, style.ViewCenter) = (new(0.7f, 3, 1.5f), new(0.6f, 1, 0.9f));
        return style;
    }

    /// <summary>The awakened form is a good deal taller.</summary>
    private static PreviewStyles TransformedStyle()
    {
        var style = InventoryStyle();
        (style.CameraDistance, style.ViewCenter) = (new(1.5f, 6.2f, 5.8f), new(0.1f, 1.5f, 0.8f));
        return style;
    }

    /// <summary>The whole figure, in the middle of the screen.</summary>
    internal static PreviewStyles LobbyStyle()
    {
        var style = InventoryStyle();
        (style.AllowTouchCharacter, style.CameraOffset) = (true, default);
        return style;
    }

    /// <summary>In the middle, with room for skills and for a transformed body.</summary>
    private static PreviewStyles StageStyle()
    {
        var style = CharacterStyle();
        (style.CameraDistance, style.ViewCenter, style.CameraOffset) = (new(3, 6.5f, 5.6f), new(0.5f, 0.8f, 0.65f), default);
        return style;
    }

    /// <summary>In the upper half of the left side, above what the screen tells about it.</summary>
    private static PreviewStyles PetStyle()
    {
        var style = CharacterStyle();
        (style.AllowChangeCameraDistance, style.AllowTouchCharacter, style.CameraOffset) = (false, true, new(0.25f, -0.17f));
        (style.CameraDistance, style.ViewCenter) = (new(3.8f, 3.8f, 3.8f), new(0.64f, 0.64f, 0.64f));
        return style;
    }

    /// <summary>It stands still.</summary>
    private static PreviewStyles SphereStyle()
    {
        var style = CharacterStyle();
        (style.AllowChangeCameraDistance, style.AllowSwipeAngleX, style.AllowSwipeYWithOneFinger) = (false, false, false);
        style.CameraOffset = new(0.117f, 0);
        return style;
    }
}
