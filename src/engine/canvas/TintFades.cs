/*
 * Moves the tints of graphics towards a target over game time. Start notes where a tint stands and
 * when it set out, and Run, called once per step, mixes the colours by the time gone and then
 * drops what is done.
 */
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Tints on their way to another colour.</summary>
internal sealed class TintFades
{
    private readonly List<Fade> running = [];

    public void Start(Graphic graphic, Color to, float seconds)
    {
        // A graphic has one fade at most; a new one goes on from the present tint.
        for (var i = running.Count - 1; i >= 0; i--)
        {
            if (running[i].Graphic == graphic)
                running.RemoveAt(i);
        }
        if (seconds <= 0)
            graphic.Tint = to;
        else if (graphic.Tint != to)
            running.Add(new(graphic, graphic.Tint, to, Clock.Time, seconds));
    }

    public void Run()
    {
        if (running.Count == 0)
            return;

        foreach (ref readonly var fade in CollectionsMarshal.AsSpan(running))
        {
            if (fade.Graphic.Exists())
                fade.Graphic.Tint = Color.Mix(fade.From, fade.To, fade.Done);
        }
        // After the loop, so that a finished fade has set its exact target first.
        running.RemoveAll(static fade => !fade.Graphic.Exists() || fade.Done >= 1);
    }

    private readonly record struct Fade(Graphic Graphic, Color From, Color To, float Began, float Seconds)
    {
        /// <summary>
        /// Start lets only positive seconds in, so this never divides by zero.
        /// </summary>
        public float Done => Math.Clamp((Clock.Time - Began) / Seconds, 0, 1);
    }
}
