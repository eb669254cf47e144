"""Writes data tables to config/, and their texts to config/language/english/."""
import json
import os
import sys

ROOT = os.path.join(os.path.dirname(__file__), "..", "..")
drifted = []


def cell(value):
    """Items are separated by spaces, their parts by colons: [(1, 2, 100), (1, 13, 1)] is "1:2:100 1:13:1"."""
    if value is None:
        return ""
    if isinstance(value, tuple):
        return ":".join(cell(part) for part in value)
    if isinstance(value, list):
        return " ".join(cell(item) for item in value)
    if isinstance(value, float):
        return f"{value:.6g}"
    text = str(value)
    return '"' + text.replace('"', '""') + '"' if "," in text or '"' in text else text


def write(path, text):
    """With --check nothing is written: files that would change are noted in `drifted`."""
    caller = sys._getframe()
    while caller.f_code.co_filename.endswith("writer.py"):
        caller = caller.f_back
    source = f"tools/content/{os.path.basename(caller.f_code.co_filename)}"
    text = f"{'//' if path.endswith('.json') else '#'} Written by {source}: change it there.\n{text}"
    name, path = path, os.path.join(ROOT, path)
    if os.path.exists(path):
        old = open(path, encoding="utf-8").read()
        if old == text or "Written by tools/content" not in old.partition("\n")[0]:  # or somebody keeps it by hand
            return
    if "--check" in sys.argv:
        return drifted.append(f"{name} isn't as {source} writes it")
    print(f"Writing {name}")
    os.makedirs(os.path.dirname(path), exist_ok=True)
    with open(path, "w", encoding="utf-8", newline="\n") as file:
        file.write(text)


def table(module, columns, rows):
    """columns: the file's first line. A column with a default ("name=...") may be left out of the rows if it comes
    after all others."""
    lines = [columns] + [",".join(map(cell, row)).rstrip(",") for row in rows]
    write(f"config/{module}.csv", "\n".join(lines) + "\n")


def settings(module, values):
    """Writes one line per entry."""
    lines = [f"{json.dumps(key)}: {json.dumps(value, ensure_ascii=False)}" for key, value in values.items()]
    write(f"config/{module}.json", "{\n" + ",\n".join(lines) + "\n}\n")


def texts(module, lines):
    """lines: {key without the module's name: text}"""
    write(f"config/language/english/{module}.txt",
          "".join(f"{key} = {text}".rstrip() + "\n" for key, text in lines.items()))


def read_texts(module, language="english"):
    """Reads texts that were written by hand."""
    with open(os.path.join(ROOT, f"config/language/{language}/{module}.txt"), encoding="utf-8") as file:
        return dict(line.rstrip("\n").split(" = ", 1) for line in file if " = " in line and not line.startswith("#"))
