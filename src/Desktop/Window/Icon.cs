namespace Halvanes.Desktop;

/// <summary>The hero's head, on the window and wherever the system lists it.</summary>
internal static class Icon
{
    private const string SHEET = "hero", PART = "vuz-head";

    public static void Show(nint window, Content content)
    {
        if (content.Sheet(SHEET) is not { } sheet) return;
        SheetPart part = Array.Find(sheet.Parts, part => part.Name == PART);
        int side = Math.Max(part.Width, part.Height);
        if (side == 0) return;
        byte[] pixels = new byte[side * side * 4];
        int left = (side - part.Width) / 2, top = (side - part.Height) / 2;
        for (int y = 0; y < part.Height; y++)
        {
            int row = ((part.Y + y) * sheet.Width + part.X) * 4;
            sheet.Pixels.AsSpan(row, part.Width * 4).CopyTo(pixels.AsSpan(((top + y) * side + left) * 4));
        }
        Sdl.SetIcon(window, pixels, side, side);
    }
}
