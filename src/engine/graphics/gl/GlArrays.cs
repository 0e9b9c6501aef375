/*
 * Puts layered pictures on the graphics card and binds them, through function pointers that are
 * found by name when the class is first used. Load makes a handle, uploads each level of detail
 * and sets the filters; Bind selects such a handle later. Both act on the OpenGL context that is
 * current on the calling thread.
 */
using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

/// <summary>Texture arrays are all of OpenGL that the window's library does not offer, so its own calls are looked up here.</summary>
internal static unsafe class GlArrays
{
    private const uint Array = 0x8C1A, Rgba8 = 0x8058, Rgba = 0x1908, Bytes = 0x1401;
    private const uint SmallerFilter = 0x2801, LargerFilter = 0x2800, LastLevel = 0x813D, Linear = 0x2601, LinearNearestLevel = 0x2701;

    /// <summary>
    /// Must stay above the pointers: static fields are set in the order of the text, and Find reads
    /// this one.
    /// </summary>
    private static readonly nint Library = NativeLibrary.Load(
        OperatingSystem.IsWindows() ? "opengl32" : OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL" : "libGL.so.1");

    private static readonly delegate* unmanaged<int, uint*, void> Generate = (delegate* unmanaged<int, uint*, void>)Find("glGenTextures");
    private static readonly delegate* unmanaged<uint, uint, void> BindTexture = (delegate* unmanaged<uint, uint, void>)Find("glBindTexture");
    private static readonly delegate* unmanaged<uint, uint, int, void> SetParameter = (delegate* unmanaged<uint, uint, int, void>)Find("glTexParameteri");
    private static readonly delegate* unmanaged<uint, int, int, int, int, int, int, uint, uint, void*, void> SetImage =
        (delegate* unmanaged<uint, int, int, int, int, int, int, uint, uint, void*, void>)Find("glTexImage3D");

    public static void Bind(uint handle) => BindTexture(Array, handle);

    public static uint Load(byte[] pixels, int size, int layers)
    {
        uint handle;
        Generate(1, &handle);
        Bind(handle);
        var level = 0;
        // A size of 16 gives levels of 16, 8, 4, 2 and 1, so level ends at 5 and the last one is
        // 4. Without LastLevel, OpenGL would expect more levels whenever there are more layers
        // than that chain allows for.
        for (; size > 0; size /= 2, level++)
        {
            fixed (byte* data = pixels)
                SetImage(Array, level, (int)Rgba8, size, size, layers, 0, Rgba, Bytes, data);
            pixels = size > 1 ? TextureArray.Halve(pixels, size) : pixels;
        }
        SetParameter(Array, LastLevel, level - 1);
        SetParameter(Array, SmallerFilter, (int)LinearNearestLevel);
        SetParameter(Array, LargerFilter, (int)Linear);
        return handle;
    }

    private static nint Find(string name)
    {
        if (NativeLibrary.TryGetExport(Library, name, out var address))
            return address;

        // On Windows, what came after the first version is had from the driver.
        var ask = (delegate* unmanaged<byte*, nint>)NativeLibrary.GetExport(Library, "wglGetProcAddress");
        // The call expects a C string, hence the zero at its end.
        fixed (byte* text = Encoding.ASCII.GetBytes(name + '\0'))
            return ask(text);
    }
}
