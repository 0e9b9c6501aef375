/*
 * Gives the caller one function that, each time it is called, returns the mouse buttons pressed
 * since the call before. Source chooses how by system: key states on Windows, event counters on
 * macOS, raw events over a separate X connection on Linux. Each way uses up what it reports, so a
 * press is told once and the function should have a single owner, here the QuickClicks of
 * WindowDisplay. Several presses of one button between two calls become one flag.
 */
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Asks the system for the presses of mouse buttons, which it reports whether or not they are still held.</summary>
internal static partial class ButtonPresses
{
    /// <summary>The way to ask on this machine; none are ever reported where there is no way.</summary>
    public static Func<MouseButtons> Source()
    {
        if (OperatingSystem.IsWindows())
        {
            // Those from before the window are nobody's.
            TakeOnWindows();
            return TakeOnWindows;
        }
        if (OperatingSystem.IsMacOS())
            return new MacCounts().Take;
        // The returned delegate holds the X11Presses object and so its connection. When Open gives
        // null, the pattern fails and the function that reports no buttons is used.
        return OperatingSystem.IsLinux() && X11Presses.Open() is { } presses ? presses.Take : static () => 0;
    }

    private static MouseButtons TakeOnWindows()
    {
        const int IsSwapped = 23;
        // Windows answers for the physical buttons here, so the left-handed setting must be
        // applied by hand: with it on, physical button 1 sets first, which comes out as Right.
        var (first, second, middle) = (WentDown(1), WentDown(2), WentDown(4));
        var (left, right) = GetSystemMetrics(IsSwapped) == 0 ? (first, second) : (second, first);
        return (left ? MouseButtons.Left : 0) | (right ? MouseButtons.Right : 0) | (middle ? MouseButtons.Middle : 0);

        // The lowest bit says that the key went down since the last query, and the query resets
        // it. The bit for being down now is ignored, as the window already tells that.
        static bool WentDown(int key) => (GetAsyncKeyState(key) & 1) != 0;
    }

    [LibraryImport("user32")]
    private static partial short GetAsyncKeyState(int key);

    [LibraryImport("user32")]
    private static partial int GetSystemMetrics(int index);

    private sealed partial class MacCounts
    {
        private readonly (uint Event, MouseButtons Button)[] kinds = [(1, MouseButtons.Left), (3, MouseButtons.Right), (25, MouseButtons.Middle)];
        /// <summary>
        /// The counter last seen for the entry of kinds with the same index.
        /// </summary>
        private readonly uint[] counts = new uint[3];

        /// <summary>
        /// The counters run on from before this object, while counts starts at zero. This first
        /// Take stores their present values, so older clicks are not reported as new.
        /// </summary>
        public MacCounts() => Take();

        public MouseButtons Take()
        {
            var pressed = MouseButtons.None;
            for (var i = 0; i < kinds.Length; i++)
            {
                var count = CGEventSourceCounterForEventType(0, kinds[i].Event);
                // Only a difference matters, not its size: from 5 to 7 is one flag, and a counter
                // that wraps round to zero still counts as changed.
                if (count != counts[i])
                    pressed |= kinds[i].Button;
                counts[i] = count;
            }
            return pressed;
        }

        [LibraryImport("/System/Library/Frameworks/ApplicationServices.framework/ApplicationServices")]
        private static partial uint CGEventSourceCounterForEventType(int source, uint kind);
    }

    /// <summary>A line of its own to the X server, on which only presses come.</summary>
    private sealed unsafe partial class X11Presses
    {
        private const int AllMasterDevices = 1;
        private const int RawButtonPress = 15;
        private const int GenericEvent = 35;

        private readonly nint display;

        private X11Presses(nint display) => this.display = display;

        /// <summary>Null without an X server that can report them.</summary>
        public static X11Presses? Open()
        {
            try
            {
                var display = XOpenDisplay(null);
                // Older versions tell nothing of a click while another button is held.
                var (major, minor) = (2, 1);
                if (display == 0 || XIQueryVersion(display, ref major, ref minor) != 0)
                    return null;

                // The mask has one bit for each event type, eight to a byte. Type 15 is bit 7 of
                // the second byte, 1 << (15 - 8) = 128, so two bytes are enough.
                var bits = stackalloc byte[] { 0, 1 << (RawButtonPress - 8) };
                var mask = new EventMask { Device = AllMasterDevices, Length = 2, Bits = bits };
                // Raw events are selected on the root window and come wherever the pointer is.
                // QuickClicks therefore has to be told whether the mouse is on our window.
                XISelectEvents(display, XDefaultRootWindow(display), &mask, 1);
                return new X11Presses(display);
            }
            catch (DllNotFoundException)
            {
                // Libraries are loaded at the first call into them, so a missing libXi shows only
                // at XIQueryVersion, still inside the try.
                return null;
            }
        }

        public MouseButtons Take()
        {
            // What the window has seen of a press must be here too, or it would count twice.
            XSync(display, 0);
            var pressed = MouseButtons.None;
            Event next;
            var order = stackalloc byte[256];
            while (XPending(display) > 0)
            {
                XNextEvent(display, &next);
                // XGetEventData fetches the body of the event, and returns 0 if there is none.
                // Once fetched, it must be freed below, after the button has been read from it.
                if (next.Type != GenericEvent || XGetEventData(display, &next) == 0)
                    continue;

                // The event tells the button's place on the mouse, and a left-handed player may have swapped them.
                _ = XGetPointerMapping(display, order + 1, 255);
                // X counts buttons from 1, so the mapping was written from order + 1 and the
                // button is the index. With the mapping 3, 2, 1, physical button 1 gives 3, which
                // is Right. Wheel notches come as buttons from 4 on and add nothing.
                pressed |= order[(byte)((RawEvent*)next.Data)->Button] switch
                {
                    1 => MouseButtons.Left,
                    2 => MouseButtons.Middle,
                    3 => MouseButtons.Right,
                    _ => 0,
                };
                XFreeEventData(display, &next);
            }
            return pressed;
        }

        [LibraryImport("libX11.so.6")] private static partial nint XOpenDisplay(char* name);
        [LibraryImport("libX11.so.6")] private static partial nint XDefaultRootWindow(nint display);
        [LibraryImport("libX11.so.6")] private static partial int XSync(nint display, int discard);
        [LibraryImport("libX11.so.6")] private static partial int XPending(nint display);
        [LibraryImport("libX11.so.6")] private static partial int XGetPointerMapping(nint display, byte* order, int length);
        [LibraryImport("libX11.so.6")] private static partial int XNextEvent(nint display, Event* next);
        [LibraryImport("libX11.so.6")] private static partial int XGetEventData(nint display, Event* cookie);
        [LibraryImport("libX11.so.6")] private static partial void XFreeEventData(nint display, Event* cookie);
        [LibraryImport("libXi.so.6")] private static partial int XIQueryVersion(nint display, ref int major, ref int minor);
        [LibraryImport("libXi.so.6")] private static partial int XISelectEvents(nint display, nint window, EventMask* masks, int count);

        private struct EventMask
        {
            public int Device;
            public int Length;
            public byte* Bits;
        }

        /// <summary>
        /// Xlib writes a whole event through the pointer, so the size must be that of its union: 24
        /// longs of 8 bytes, 192. The offsets here and in RawEvent are those of the 64-bit layout.
        /// </summary>
        [StructLayout(LayoutKind.Explicit, Size = 192)]
        private struct Event
        {
            [FieldOffset(0)] public int Type;
            [FieldOffset(48)] public RawEvent* Data;
        }

        [StructLayout(LayoutKind.Explicit)]
        private struct RawEvent
        {
            [FieldOffset(56)] public int Button;
        }
    }
}
