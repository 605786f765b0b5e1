using System.Reflection;
using System.Runtime.InteropServices;

namespace Halvanes.Desktop;

/// <summary>The few things that we ask of the library below the window library.</summary>
internal static class Sdl
{
    private const string LIBRARY = "SDL2";
    private const uint WARNING = 0x20;

    static Sdl() => NativeLibrary.SetDllImportResolver(typeof(Sdl).Assembly, Find);

    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    public delegate int Watch(nint data, nint happened);

    /// <summary>Before the first window.</summary>
    [DllImport(LIBRARY, EntryPoint = "SDL_SetHint", CharSet = CharSet.Ansi)]
    public static extern int SetHint(string name, string value);

    /// <summary>Told of every event at once, before anybody can miss it.</summary>
    [DllImport(LIBRARY, EntryPoint = "SDL_AddEventWatch")]
    public static extern void AddEventWatch(Watch watch, nint data);

    [DllImport(LIBRARY, EntryPoint = "SDL_DelEventWatch")]
    public static extern void RemoveEventWatch(Watch watch, nint data);

    /// <summary>"offscreen" where there is no display.</summary>
    public static string? VideoDriver => Marshal.PtrToStringUTF8(GetCurrentVideoDriver());

    /// <param name="pixels">Red, green, blue, alpha: a byte each.</param>
    public static void SetIcon(nint window, byte[] pixels, int width, int height)
    {
        GCHandle held = GCHandle.Alloc(pixels, GCHandleType.Pinned);
        nint surface = CreateSurface(held.AddrOfPinnedObject(), width, height, 32, width * 4, 0x000000FF, 0x0000FF00, 0x00FF0000, 0xFF000000);
        SetWindowIcon(window, surface);
        FreeSurface(surface);
        held.Free();
    }

    /// <summary>A small window of the system's, which waits for a click. Nothing happens where there is no display.</summary>
    /// <param name="window">Before which it stands; 0 is none.</param>
    public static void ShowMessage(string text, nint window = 0) => _ = ShowSimpleMessageBox(WARNING, "Halvanes", text, window);

    /// <summary>The system has letters to touch. There nothing can be typed until somebody asks for them.</summary>
    public static bool HasTouchLetters => HasScreenKeyboardSupport() != 0;

    public static void ShowTouchLetters(bool show)
    {
        if (show) StartTextInput();
        else StopTextInput();
    }

    private static nint Find(string library, Assembly assembly, DllImportSearchPath? path)
    {
        if (library != LIBRARY) return 0;
        string file = OperatingSystem.IsWindows() ? "SDL2.dll" : OperatingSystem.IsMacOS() ? "libSDL2-2.0.0.dylib" : "libSDL2-2.0.so.0";
        return NativeLibrary.Load(file, assembly, path);
    }

    [DllImport(LIBRARY, EntryPoint = "SDL_GetCurrentVideoDriver")]
    private static extern nint GetCurrentVideoDriver();

    [DllImport(LIBRARY, EntryPoint = "SDL_HasScreenKeyboardSupport")]
    private static extern int HasScreenKeyboardSupport();

    [DllImport(LIBRARY, EntryPoint = "SDL_StartTextInput")]
    private static extern void StartTextInput();

    [DllImport(LIBRARY, EntryPoint = "SDL_StopTextInput")]
    private static extern void StopTextInput();

    [DllImport(LIBRARY, EntryPoint = "SDL_CreateRGBSurfaceFrom")]
    private static extern nint CreateSurface(nint pixels, int width, int height, int bits, int row, uint red, uint green, uint blue, uint alpha);

    [DllImport(LIBRARY, EntryPoint = "SDL_SetWindowIcon")]
    private static extern void SetWindowIcon(nint window, nint surface);

    [DllImport(LIBRARY, EntryPoint = "SDL_ShowSimpleMessageBox")]
    private static extern int ShowSimpleMessageBox(uint kind, [MarshalAs(UnmanagedType.LPUTF8Str)] string title, [MarshalAs(UnmanagedType.LPUTF8Str)] string text, nint window);

    [DllImport(LIBRARY, EntryPoint = "SDL_FreeSurface")]
    private static extern void FreeSurface(nint surface);
}
