/*
 * Measures the processor time and memory of a canvas frame, with a renderer whose drawing methods
 * do nothing. Fill builds one screen and steps it once; each benchmark then steps the same host
 * after changing nothing, one label, or all labels and the place of a page.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Engine;

namespace Benchmarks;

/// <summary>A play screen: 2,500 boxes, of which pages moved away hold the most, and some 500 are drawn.</summary>
[MemoryDiagnoser]
public class CanvasBenchmarks
{
    private const double Frame = 1 / 60.0;

    private readonly List<Label> labels = [];
    private Host host = null!;
    private SceneObject screen = null!;
    private int frame;

    [GlobalSetup]
    public void Fill()
    {
        host = new Host(live: false, new CanvasSystem(new NoDisplay { Renderer = new UnseenRenderer() }, new RawInput()));
        screen = new SceneObject("Screen");
        screen.Add<Canvas>();
        // Pages lie 10,000 units apart, so only the first stays in view: its 250 buttons, each an
        // image with a label, make the 500 boxes drawn.
        for (var page = 0; page < 5; page++)
        {
            var below = new SceneObject("Page", screen).Add<Box>();
            below.Cover();
            below.Owner.LocalPosition = new(0, page * 10000, 0);
            for (var i = 0; i < 250; i++)
                AddButton(below.Owner, new(i % 15 * 80 - 560, i / 15 * 40 - 320));
        }
        // A first frame here keeps the initial layout out of the measured ones.
        Unchanged();
    }

    [Benchmark(Baseline = true)]
    public void Unchanged() => host.Step(Frame);

    [Benchmark]
    public void One_label_changes()
    {
        // The lowest bit of frame flips with each call, so the text always differs from the one
        // before.
        labels[10].Text = (frame++ & 1) == 0 ? "10:23" : "10:24";
        host.Step(Frame);
    }

    [Benchmark]
    public void All_is_laid_out_again()
    {
        // Font sizes go 15, 14, 15 and the first page moves between 1 and 0, so no call repeats
        // the last state.
        frame++;
        foreach (var label in labels)
            label.FontSize = 14 + (frame & 1);
        screen.Children[0].LocalPosition = new(frame & 1, 0, 0);
        host.Step(Frame);
    }

    private void AddButton(SceneObject below, Vector2 place)
    {
        var button = new SceneObject("Button", below).Add<Image>();
        (button.Box.Place, button.Box.Size) = (place, new(76, 36));
        button.Owner.Add<Button>();
        var label = new SceneObject("Label", button.Owner).Add<Label>();
        label.Text = "Skill";
        labels.Add(label);
    }
}
