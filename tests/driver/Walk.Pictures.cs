using Engine;
using SkiaSharp;

namespace Tests;

// Pictures go to build/pictures/<walk>/, and all of them on one contact sheet to build/pictures/<walk>.png.
public sealed partial class Walk
{
    private const int SheetColumns = 3, TileWidth = 640, CaptionHeight = 22;

    /// <summary>Drawing takes half of a walk's time, and nobody looks at the pictures of hundreds: those of a whole run keep their first one.</summary>
    private static readonly bool IsInWholeRun = Environment.GetEnvironmentVariable("TWIN_REALMS_PICTURES") == "first";

    private readonly List<string> pictures = [];
    private readonly List<string> screenFaults = [];

    /// <summary>Off where a walk passes by many screens that other walks look at, or where a fight decides what they tell. The play screen of a contest is noted all the same.</summary>
    public bool NotesScreens { get; set; } = true;

    /// <summary>Texts whose lines are noted as "…": what a chest holds after a fight, which never takes quite the same course. "" leaves pictures out.</summary>
    public string[] Varying { get; set; } = [];

    /// <summary>The test looks at its pictures itself, also in a whole run.</summary>
    public bool NeedsPictures { get; set; }

    /// <summary>Keeps a picture of what the player sees, and checks the screen. What is wrong fails the walk at its end.</summary>
    /// <param name="allowed">Faults that contain one of these texts are meant to be so.</param>
    public void Keep(string name, params string[] allowed)
    {
        SavePicture(name);
        var widgets = VisibleWidgets.Now();
        NoteSeen(name);
        screenFaults.AddRange(ScreenCheck.FindFaults(widgets)
            .Where(fault => !allowed.Any(fault.Contains))
            .Select(fault => $"{Name}, picture \"{name}\": {fault}"));
    }

    /// <summary>The same for one screen, also a part of the play screen. Its numbers and times are noted too, as nothing has moved them.</summary>
    /// <param name="read">Changes each line that is noted.</param>
    public void Keep(string name, UIBase screen, Func<string, string> read)
    {
        SavePicture(name);
        var widgets = VisibleWidgets.Now();
        if (WalkSetup.NameSuffix == "" && FreshProcess.Source != "")
            SeenFile.Of(Name).Add(name, ScreenText.DescribeAll(widgets.FindAll(widget => widget.Node.IsWithin(screen.Owner))).Select(line => read(WithoutChance(line))));
        screenFaults.AddRange(ScreenCheck.FindFaults(widgets).Select(fault => $"{Name}, picture \"{name}\": {fault}"));
    }

    /// <summary>The visible widgets as an indented tree, with their places and texts.</summary>
    public static string Tree() => VisibleWidgets.Describe();

    private void NoteSeen(string picture)
    {
        if (WalkSetup.NameSuffix != "" || FreshProcess.Source == "")
            return;

        var lines = DescribeScreen(NotesScreens).ConvertAll(WithoutChance);
        if (lines.Exists(static line => line != SeenFile.Varied))
            SeenFile.Of(Name).Add(picture, lines);
    }

    private string WithoutChance(string line) => Varying.Any(line.Contains) ? SeenFile.Varied : line;

    /// <summary>Without banners, which are there for a moment, and with what makes room for them in the top bar.</summary>
    private static List<string> DescribeScreen(bool withPages)
    {
        var bar = UIManager.instance.Exists() ? UIManager.instance.uiGameSystemTopBar : null;
        if (!bar.Exists() || !bar.currencyCollection.Exists())
            return ScreenText.Describe(VisibleWidgets.Now(), withPages);

        var (inTitle, inCurrencies) = (!bar.m_txtPageCurrentTitle.Enabled, bar.currencyCollection.Owner.LocalScale == UIManager.OFFSCREEN_SCALE);
        bar.MakeRoom(false, false);
        var lines = ScreenText.Describe(VisibleWidgets.Now().FindAll(static widget => widget.Node.GetAbove<UIFrame>() is var frame && !(frame.Exists() && frame.UIBase is IBanner)), withPages);
        bar.MakeRoom(inTitle, inCurrencies);
        return lines;
    }

    /// <returns>Its file; null if it is not drawn.</returns>
    private string? SavePicture(string name, bool isFault = false)
    {
        var folder = Pictures.PathOf(Name);
        if (!Display.Draws || IsInWholeRun && pictures.Count > 0 && !NeedsPictures && !isFault)
        {
            // As many frames as a picture takes, so that the walk goes on alike.
            client.Step(0);
            client.Step(0);
            return null;
        }
        if (pictures.Count == 0 && Directory.Exists(folder))
            Directory.Delete(folder, recursive: true);

        pictures.Add(Path.GetFullPath(Path.Combine(Directory.CreateDirectory(folder).FullName, $"{pictures.Count + 1:00}-{name}.png")));
        Display.Capture(pictures[^1], () => client.Step(0));
        return pictures[^1];
    }

    private void KeepContactSheet()
    {
        if (pictures.Count == 0)
            return;

        var tileHeight = TileWidth * Display.Height / Display.Width;
        var rows = (pictures.Count + SheetColumns - 1) / SheetColumns;
        using var sheet = SKSurface.Create(new SKImageInfo(Math.Min(pictures.Count, SheetColumns) * TileWidth, rows * (tileHeight + CaptionHeight)));
        using var font = new SKFont(SKTypeface.Default, 16);
        using var white = new SKPaint { Color = SKColors.White, IsAntialias = true };
        sheet.Canvas.Clear(SKColors.Black);
        foreach (var (index, file) in pictures.Index())
        {
            var (left, top) = (index % SheetColumns * TileWidth, index / SheetColumns * (tileHeight + CaptionHeight));
            using var picture = SKImage.FromEncodedData(file);
            sheet.Canvas.DrawText(Path.GetFileNameWithoutExtension(file), left + 4, top + 17, SKTextAlign.Left, font, white);
            sheet.Canvas.DrawImage(picture, SKRect.Create(left, top + CaptionHeight, TileWidth - 2, tileHeight), new SKSamplingOptions(SKFilterMode.Linear));
        }

        using var whole = sheet.PeekPixels();
        using var output = File.Create(Pictures.PathOf(Name + ".png"));
        whole.Encode(output, new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 1));
    }
}
